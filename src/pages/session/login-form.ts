import { Injector, inject } from '@angular/core';
import { NonNullableFormBuilder, Validators } from '@angular/forms';
import { AppConstants } from '../../models/app-constants';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NativeApiProvider } from '../../providers/files/native-api';
import { beginAnewWhenReplaced } from '../../providers/device/installed-app';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Credentials, toLogin } from '../../providers/session/credentials';
import { Refusal, SLOW_CONNECTION } from '../../providers/server/refusal';
import type { SessionProvider } from '../../providers/session/session';

const { ErrorMessage } = AppConstants;

/** What the login screen and the dialog that renews a login have in common. */
export abstract class LoginForm {
  protected readonly appManager = inject(AppManagerProvider);
  protected readonly device = inject(NativeApiProvider);
  protected readonly navigation = inject(NavigationProvider);
  private readonly injector = inject(Injector);

  protected readonly texts = AppConstants.LOGIN;
  protected readonly form = inject(NonNullableFormBuilder).group({
    username: ['', Validators.required],
    password: ['', Validators.required],
  });
  protected readonly fields = this.form.controls;
  private isLoggingIn = false;

  protected abstract doLogin(): Promise<void>;

  protected async loginClicked(): Promise<void> {
    const { username, password } = this.form.getRawValue();
    if (!username) return this.appManager.showAlert('Error', 'please enter valid username');
    if (!password) return this.appManager.showAlert('Error', 'please enter valid password');
    if (this.isLoggingIn) return;
    this.isLoggingIn = true;
    await this.doLogin().finally(() => (this.isLoggingIn = false));
  }

  protected async forgtPass(): Promise<void> {
    if (this.device.isInternetAvaliable()) await this.device.openURL(AppConstants.FORGOT_PASSWORD_URL);
    else await this.showNetworkAlert(ErrorMessage.NO_NEWTROK_FOUND_MESSAGE, ErrorMessage.SLOW_INTERNET);
  }

  /** The form shows without the code behind it, which comes while the user types. */
  protected async loadSession(): Promise<SessionProvider | undefined> {
    const code = await import('../../providers/session/session').catch(() => void beginAnewWhenReplaced());
    return code && this.injector.get(code.SessionProvider);
  }

  /** Covers the screen; whoever asks uncovers it when the outcome stands. */
  protected async authenticate<Outcome>(
    request: (session: SessionProvider) => Promise<Outcome | Refusal>,
  ): Promise<Outcome | Refusal> {
    this.appManager.showLoader('Authenticating user...');
    const session = await this.loadSession();
    return session ? request(session) : SLOW_CONNECTION;
  }

  /** What is typed at this moment; later changes of the fields don't matter any more. */
  protected takeCredentials(): Credentials {
    const { username, password } = this.form.getRawValue();
    this.fields.username.setValue(toLogin(username));
    return { username: toLogin(username), password };
  }

  /** The fields stay marked until they are changed. */
  protected async tell(refusal: Refusal): Promise<void> {
    for (const field of Object.values(this.fields)) field.setErrors({ refused: true });
    await this.appManager.tell(refusal);
  }

  protected async tellThatOffline(): Promise<void> {
    await this.showNetworkAlert(ErrorMessage.OFFLINE_MODE_TITLE, ErrorMessage.NO_INTERNET_MESSAGE);
  }

  private showNetworkAlert(title: string, message: string): Promise<void> {
    return this.appManager.showNetworkAlert(title, message, ErrorMessage.WORK_OFFLINE);
  }
}
