import { TitleCasePipe } from '@angular/common';
import { Component, OnInit, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { personAddOutline, trashOutline } from 'ionicons/icons';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { ChangedList, NonQualifiedUsersProvider } from '../../providers/people/non-qualified-users';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Refusal } from '../../providers/server/refusal';
import type { NonQualifiedUser } from '../../providers/rights/roles';

addIcons({ personAddOutline, trashOutline });

const { TIT_CONFIRMATION, TXT_CANCEL, TXT_CONFIRM } = AppConstants.ALERT_TXT;

/** Lets the digital office admit experts and managers who have no qualification. */
@Component({
  selector: 'add-nonqualif-user-page',
  imports: [IonButton, IonCard, IonContent, IonIcon, ListState, PageHeader, TitleCasePipe],
  templateUrl: './add-nonqualif-user-page.html',
})
export class AddNonQualifUserPage implements OnInit {
  private readonly appManager = inject(AppManagerProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly nonQualifiedUsers = inject(NonQualifiedUsersProvider);

  protected readonly users = signal<readonly NonQualifiedUser[]>([]);
  protected readonly isLoading = signal(true);
  protected readonly failure = signal('');

  ngOnInit(): void {
    void this.showUsers();
  }

  private async showUsers(): Promise<void> {
    const users = await this.nonQualifiedUsers.fetchNonQualifUserFromServer();
    this.isLoading.set(false);
    if (users instanceof Refusal) this.failure.set(users.message);
    else this.users.set(users);
  }

  protected rolesOf({ user_type_qualif }: NonQualifiedUser): string {
    return user_type_qualif.map(this.appManager.getUserRoleName).join(', ');
  }

  protected async openModal(): Promise<void> {
    const user = await this.navigation.openModal('AddNonQualifUserPopupPage');
    if (user) await this.change(() => this.nonQualifiedUsers.addNonQualifUserFromServer(user));
  }

  protected async deleteEmailEntry({ username }: NonQualifiedUser): Promise<void> {
    const question = 'Are you sure you want to delete this user ?';
    const answer = await this.appManager.ask(TIT_CONFIRMATION, question, [TXT_CONFIRM, TXT_CANCEL]);
    if (answer === TXT_CONFIRM) {
      await this.change(() => this.nonQualifiedUsers.deleteNonQualifUserFromServer(username));
    }
  }

  private async change(request: () => Promise<ChangedList | Refusal>): Promise<void> {
    const changed = await this.appManager.during(request);
    if (changed instanceof Refusal) return this.appManager.tell(changed);
    if (changed.users) this.users.set(changed.users);
    this.appManager.presentToast(changed.message);
  }
}
