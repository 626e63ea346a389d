import type { PickedFile } from '@capawesome/capacitor-file-picker';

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
    }),
  );
  if (photo && !photo.base64String) throw new Error('The camera delivered no picture.');
  return photo?.base64String;
}

/** `undefined` when the user chooses none. */
export async function pickFile(): Promise<PickedFile | undefined> {
  const { FilePicker } = await import('@capawesome/capacitor-file-picker');
  const picked = await unlessCancelled('pickFiles canceled.', () => FilePicker.pickFiles({ limit: 1 }));
  return picked?.files[0];
}

/** The text of a QR code; empty when the user scans none or there is no scanner. */
export async function scanQrCode(): Promise<string> {
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner');
  const scanInstructions = 'Place a QR Code inside the viewfinder rectangle to scan it';
  return CapacitorBarcodeScanner.scanBarcode({ hint: CapacitorBarcodeScannerTypeHint.QR_CODE, scanInstructions }).then(
    ({ ScanResult }) => ScanResult,
    () => '',
  );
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
