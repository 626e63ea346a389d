import { b64toBlob } from './base64';

/** The content of a data address as a file, "fail" when it can't be read. */
export async function dataURLtoFile(address: string, name: string): Promise<File | 'fail'> {
  const [head = '', content = ''] = address.split(',');
  const type = /:(.*?);/.exec(head)?.[1];
  if (type === undefined) return 'fail';
  try {
    return new File([b64toBlob(content)], name, { type });
  } catch {
    return 'fail';
  }
}
