import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import type { PickedFile } from '@capawesome/capacitor-file-picker';

/** In milliseconds. */
const LONGEST_DELIVERY = 3000;

/** Where a picture comes from. */
export enum PictureSource {
  LIBRARY = 0,
  CAMERA = 1,
}

/** The picture as Base64 JPEG, upright and as large as it comes; `undefined` when the user takes none. */
export async function askForPicture(source: PictureSource, allowEditing = false): Promise<string | undefined> {
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera');
  const photo = await unlessCancelled('User cancelled photos app', () =>
    Camera.getPhoto({
      source: source === PictureSource.CAMERA ? CameraSource.Camera : CameraSource.Photos,
      resultType: CameraResultType.Base64,
      quality: 90,
      correctOrientation: true,
      allowEditing,
      // Browsers have a chooser of their own; without this the plugin complains first that its camera dialog is missing.
      webUseInput: true,
    }),
  );
  if (photo && !photo.base64String) throw new Error('The camera delivered no picture.');
  return photo?.base64String;
}

/**
 * The picture that was being taken when Android ended the application, which it does on phones with little memory: it is
 * delivered to the application that starts anew. `undefined` when there is none.
 */
export async function pictureLeftBehind(): Promise<string | undefined> {
  if (Capacitor.getPlatform() !== 'android') return undefined;
  return new Promise((resolve) => {
    void App.addListener('appRestoredResult', ({ pluginId, data }) => {
      resolve(pluginId === 'Camera' ? (data as { base64String?: string } | undefined)?.base64String : undefined);
    });
    setTimeout(resolve, LONGEST_DELIVERY);
  });
}

/** `undefined` when the user chooses none. */
export async function pickFile(): Promise<PickedFile | undefined> {
  const { FilePicker } = await import('@capawesome/capacitor-file-picker');
  const picked = await unlessCancelled('pickFiles canceled.', () => FilePicker.pickFiles({ limit: 1 }));
  return picked?.files[0];
}

/** Takes over what `pickFile` has found: on Android it may lie in another application. */
export async function copyPicked(from: string, to: string): Promise<void> {
  const { FilePicker } = await import('@capawesome/capacitor-file-picker');
  await FilePicker.copyFile({ from, to });
}

/** The text of a QR code; rejects when the user scans none or there is no scanner. */
export async function scanQrCode(): Promise<string> {
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner');
  const scanInstructions = 'Place a QR Code inside the viewfinder rectangle to scan it';
  const hint = CapacitorBarcodeScannerTypeHint.QR_CODE;
  return (await CapacitorBarcodeScanner.scanBarcode({ hint, scanInstructions })).ScanResult;
}

/** Whether the user has kept the application from the camera or from the photos: the phone doesn't ask again. */
export function isForbidden(failure: unknown): boolean {
  const { message = '', code } = failure as { message?: string; code?: string };
  return message.startsWith('User denied access') || code === 'OS-PLUG-BARC-0007';
}

/** The phones report a cancelled choice as a failure, told apart by its message alone. */
async function unlessCancelled<T>(message: string, choose: () => Promise<T>): Promise<T | undefined> {
  try {
    return await choose();
  } catch (failure) {
    if (failure instanceof Error && failure.message === message) return undefined;
    throw failure;
  }
}
