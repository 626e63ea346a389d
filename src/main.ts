import { bootstrapApplication } from '@angular/platform-browser';
import { MyApp } from './app/my-app';
import { appConfig } from './app/app-config';
import { chooseFirstPage } from './app/first-page';
import { loadPage } from './app/page-loader';
import { loadSettings, useFormerSettings, useKnownSettings } from './app/settings';
import { prepareStore } from './providers/store/open-store';
import { StorageProvider } from './providers/device/storage';

// The first page's code comes while the settings are read, and its documents.
chooseFirstPage(new StorageProvider())
  .then((page) => {
    if (page === 'DashboardPage') prepareStore();
    return loadPage(page);
  })
  .catch(() => undefined);

start().catch((reason: unknown) => {
  reportError(reason);
  const message = document.createElement('p');
  message.className = 'empty-state';
  message.setAttribute('role', 'alert');
  const cause = reason instanceof Error ? reason.message : String(reason);
  message.textContent = `Vantor IHM can't start: ${cause} Try again; if that doesn't help, tell whoever runs this installation.`;
  document.body.replaceChildren(message);
});

/** Nobody waits for a signal to use what the device has. New settings count as soon as they arrive. */
async function start(): Promise<void> {
  const isKnown = useKnownSettings();
  if (!isKnown) await loadSettings().catch(useFormerSettings);
  await bootstrapApplication(MyApp, appConfig);
  if (isKnown) loadSettings().catch(console.warn);
}
