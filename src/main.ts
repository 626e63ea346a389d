import { bootstrapApplication } from '@angular/platform-browser';
import { MyApp } from './app/my-app';
import { appConfig } from './app/app-config';
import { loadSettings } from './app/settings';

loadSettings()
  .then(() => bootstrapApplication(MyApp, appConfig))
  .catch((reason: unknown) => {
    reportError(reason);
    const message = document.createElement('p');
    message.className = 'empty-state';
    message.setAttribute('role', 'alert');
    const cause = reason instanceof Error ? reason.message : String(reason);
    message.textContent = `Vantor IHM can't start: ${cause} Try again; if that doesn't help, tell whoever runs this installation.`;
    document.body.replaceChildren(message);
  });
