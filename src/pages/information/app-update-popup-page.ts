import { Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { AppConstants } from '../../models/app-constants';
import { thisPage } from '../../providers/screen/this-page';

const { APP_UPDATE_FORCE_UPDATE_MSG, APP_UPDATE_OPTIONAL_MSG } = AppConstants.ErrorMessage;

/** Announces a newer version of the application. */
@Component({
  selector: 'app-update-popup-page',
  imports: [IonButton],
  templateUrl: './app-update-popup-page.html',
  styleUrl: './app-update-popup-page.scss',
})
export class AppUpdatePopupPage {
  /** 0 when the user may go on without the update. */
  readonly isForceUpdate = input<number>();
  /** From the update service; the framework removes everything active from the markup. */
  readonly releaseNotes = input('');

  private readonly page = thisPage<'AppUpdatePopupPage'>();

  protected readonly updateMessage = computed(() =>
    this.isForceUpdate() === 0 ? APP_UPDATE_OPTIONAL_MSG : APP_UPDATE_FORCE_UPDATE_MSG,
  );

  protected laterClick(): void {
    void this.page.close();
  }

  protected updateClick(): void {
    void this.page.close('update');
  }
}
