import { bootstrapApplication } from '@angular/platform-browser';
import { MyApp } from './app/my-app';
import { appConfig } from './app/app-config';
import { loadSettings } from './app/settings';

loadSettings()
  .then(() => bootstrapApplication(MyApp, appConfig))
  .catch((reason: unknown) => {
    reportError(reason);
    const message = document.createElement('p');
    message.setAttribute('role', 'alert');
    message.textContent = `Vantor IHM can't start. ${reason instanceof Error ? reason.message : String(reason)}`;
    document.body.replaceChildren(message);
  });
