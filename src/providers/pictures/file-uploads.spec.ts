import { TestBed } from '@angular/core/testing';
import { NativeApiProvider } from '../files/native-api';
import { Refusal, SLOW_CONNECTION } from '../server/refusal';
import { FileUploads } from './file-uploads';

const PHOTO = new Blob(['photo']);

describe('FileUploads', () => {
  const uploaded: string[] = [];
  let refused = '';
  let refusal: Refusal;

  beforeEach(() => {
    uploaded.length = 0;
    refused = '';
    const device = {
      serverappImagesDirpath: 'https://bucket/app_images',
      serverappThumbimagesDirpath: 'https://bucket/app_images/app_thumbnails',
      serverappPDFDirpath: 'https://bucket/general_arrangements',
      uploadfile: async (name: string) => {
        uploaded.push(name);
        return { status: name !== refused, refusal };
      },
    };
    TestBed.configureTestingModule({ providers: [{ provide: NativeApiProvider, useValue: device }] });
  });

  it('describe a file by where it lies', async () => {
    const uploads = TestBed.inject(FileUploads);
    expect(await uploads.uploadImage('a b.jpg', PHOTO, PHOTO)).toMatchObject({
      localpath: 'a_b.jpg',
      remote_file_key: 'app_images/a_b.jpg',
      remote_url: 'https://bucket/app_images/a_b.jpg',
      thumb_localpath: 'thumb_a_b.jpg',
      thumb_remote_file_key: 'app_images/app_thumbnails/thumb_a_b.jpg',
      thumb_remote_url: 'https://bucket/app_images/app_thumbnails/thumb_a_b.jpg',
    });
    expect(await uploads.uploadPdf('plan deck 2.pdf', PHOTO)).toMatchObject({
      filename: 'plan_deck_2.pdf',
      remote_file_key: 'general_arrangements/plan_deck_2.pdf',
      remote_url: 'https://bucket/general_arrangements/plan_deck_2.pdf',
    });
    expect(uploaded).toEqual(['a_b.jpg', 'thumb_a_b.jpg', 'plan_deck_2.pdf']);
  });

  it.each([
    ['a.jpg', new Refusal('Too large'), 'Too large'],
    ['thumb_a.jpg', SLOW_CONNECTION, 'Upload failed! Please check your internet connection.'],
  ])('say why there is no document when %s is refused', async (name, reason, message) => {
    [refused, refusal] = [name, reason];
    expect(await TestBed.inject(FileUploads).uploadImage('a.jpg', PHOTO, PHOTO)).toMatchObject({ message });
  });
});
