import { contentType, folderKey } from './file-kind';

describe('A file’s name', () => {
  it.each([
    ['abc.jpg', 'app_images', 'image/jpeg'],
    ['thumb_abc.jpg', 'app_images/app_thumbnails', 'image/jpeg'],
    ['mythumb.jpg', 'app_images', 'image/jpeg'],
    ['thumb.pdf', 'general_arrangements', 'application/pdf'],
    ['plan.rev2.PDF', 'general_arrangements', 'application/pdf'],
    ['plan.pdf.jpg', 'app_images', 'image/jpeg'],
    ['pdf', 'app_images', 'image/jpeg'],
  ])('%s tells the server’s folder %s and the type %s', (name, folder, type) => {
    expect([folderKey(name), contentType(name)]).toEqual([folder, type]);
  });
});
