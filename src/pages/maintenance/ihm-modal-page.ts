import { Component, computed, inject, input } from '@angular/core';
import { downloadOutline, mailOutline, openOutline, trashOutline } from 'ionicons/icons';
import { EntryActions } from '../../components/screen/entry-actions';
import { AppConstants } from '../../models/app-constants';
import { REPORT } from '../../models/app-constants/reports';
import { NativeApiProvider } from '../../providers/files/native-api';
import { type LibraryDocument, ShipLibrary } from '../../providers/maintenance/ship-library';
import { RemoteFiles } from '../../providers/pictures/remote-files';
import { isManager } from '../../providers/rights/rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';

const { ALERT_TXT, ErrorMessage, IHM_LIBRARY_POPOVER } = AppConstants;

const OPEN = { action: 'open', text: 'Consult the document or photo', icon: openOutline } as const;
const DOWNLOAD = { action: 'download', text: 'Download the document or photo', icon: downloadOutline } as const;
const EMAIL = { action: 'email', text: 'Email the document or photo', icon: mailOutline } as const;
const DELETE = { action: 'delete', text: IHM_LIBRARY_POPOVER.TXT_DELETE, icon: trashOutline, isDanger: true } as const;

type LibraryAction = typeof OPEN | typeof DOWNLOAD | typeof EMAIL | typeof DELETE;

/** Asks what to do with one document of the library. */
@Component({
  selector: 'ihm-modal-page',
  imports: [EntryActions],
  template: `
    @let document = IhmLibData();
    <entry-actions
      [heading]="heading"
      [name]="document.name"
      [lines]="lines()"
      [choices]="actions"
      (chosen)="choose($event)"
    />
  `,
})
export class IhmModalPage {
  readonly IhmLibData = input.required<LibraryDocument>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly files = inject(RemoteFiles);
  private readonly library = inject(ShipLibrary);
  private readonly page = thisPage<'IhmModalPage'>();
  private readonly saving = inject(Saving);

  protected readonly heading = REPORT.TXT_SEL_LST;
  protected readonly lines = computed(() => {
    const { product_component_name, reference } = this.IhmLibData();
    return [product_component_name, reference].filter(Boolean);
  });
  protected readonly actions: readonly LibraryAction[] = [
    OPEN,
    DOWNLOAD,
    ...(this.device.isPlatformBrowser() ? [] : [EMAIL]),
    ...(isManager(AppConstants.LOGGED_IN_USER_ROLE) ? [] : [DELETE]),
  ];

  protected async choose({ action }: LibraryAction): Promise<void> {
    if (action === 'delete') return this.remove();
    if (!(await this.isPossible(action))) {
      const { NO_NETWRK_FOUND_TITLE, NO_NEWTROK_FOUND_MESSAGE } = ErrorMessage;
      return this.appManager.showAlert(NO_NETWRK_FOUND_TITLE, NO_NEWTROK_FOUND_MESSAGE);
    }
    const file = this.library.fileOf(this.IhmLibData());
    const isOpen = action === 'open' && this.device.openAtOnce(file?.address);
    await this.page.close(isOpen ? undefined : action);
  }

  /** What lies on the phone opens without a connection. */
  private async isPossible(action: 'open' | 'download' | 'email'): Promise<boolean> {
    if (action === 'download' || this.device.isInternetAvaliable()) return true;
    const file = this.library.fileOf(this.IhmLibData());
    return action === 'open' && file !== undefined && this.files.isOnDevice(file);
  }

  private async remove(): Promise<void> {
    const buttons = [ALERT_TXT.TXT_YES, ALERT_TXT.TXT_CANCEL];
    if ((await this.appManager.ask('Alert', ALERT_TXT.MSG_DEL_IHM_DOC, buttons)) !== ALERT_TXT.TXT_YES) return;
    const document = this.IhmLibData();
    if (this.library.isInUse(document)) {
      await this.page.close();
      await this.appManager.showAlert(ErrorMessage.NO_NETWRK_FOUND_TITLE, ErrorMessage.LIBRARY_DOC_ERROR);
    } else if (await this.saving.run(() => this.library.remove(document))) {
      await this.page.close();
    }
  }
}
