import { Injectable, signal } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Device } from '@capacitor/device';
import { ConnectionStatus, Network } from '@capacitor/network';
import { AppConstants } from '../../models/app-constants';
import { PLATFORM } from '../../models/app-constants/device';

/** What the application runs on, and whether it has a connection. */
@Injectable({ providedIn: 'root' })
export class DeviceFacts {
  private readonly isConnected = signal(navigator.onLine);

  constructor() {
    if (this.isPlatformBrowser()) this.watchBrowser();
    else void this.watchConnection();
  }

  isPlatformBrowser(): boolean {
    return !Capacitor.isNativePlatform();
  }

  isInternetAvaliable(): boolean {
    return this.isConnected();
  }

  /** Notes for the session on what device it takes place. */
  async getDeviceInformation(): Promise<void> {
    if (this.isPlatformBrowser()) {
      AppConstants.DEVICE_PLATFORM = String(PLATFORM.DESKTOP);
      return;
    }
    const [{ identifier }, { platform, osVersion, model }] = await Promise.all([Device.getId(), Device.getInfo()]);
    AppConstants.DEVICE_ID = identifier;
    AppConstants.DEVICE_PLATFORM = platform;
    AppConstants.DEVICE_VERSION = osVersion;
    AppConstants.DEVICE_MODEL = model;
  }

  private watchBrowser(): void {
    for (const change of ['online', 'offline']) {
      window.addEventListener(change, () => this.isConnected.set(navigator.onLine));
    }
  }

  private async watchConnection(): Promise<void> {
    const update = ({ connectionType }: ConnectionStatus) =>
      this.isConnected.set(connectionType !== 'none' && connectionType !== 'unknown');
    await Network.addListener('networkStatusChange', update);
    update(await Network.getStatus());
  }
}
