import { FileDocument, getImagesOrPDFToBeDownloaded, getImagesOrPDFToBeUploaded, localName } from './file-rules';

const photo = (fields: object) => ({ type: 'image', localpath: 'a.jpg', ...fields }) as unknown as FileDocument;
const pdf = (fields: object) => ({ type: 'pdf', localpath: 'a.pdf', ...fields }) as unknown as FileDocument;

describe('Files of a synchronisation', () => {
  it.each([
    { document: photo({ thumb_remote_url: '' }), way: 'up' },
    { document: photo({ thumb_remote_url: '', remote_url: 'https://x/a.jpg' }), way: 'up' },
    { document: photo({ thumb_remote_url: '', localpath: '' }), way: 'none' },
    { document: photo({ thumb_remote_url: 'https://x/thumb a%20b.jpg' }), way: 'down', name: 'thumb_a_b.jpg' },
    { document: photo({ thumb_remote_url: 'https://x/' }), way: 'none' },
    { document: pdf({ is_gen_arrg: true }), way: 'up' },
    { document: pdf({ is_gen_arrg: true, remote_url: 'https://x/plan.pdf' }), way: 'down', name: 'plan.pdf' },
    { document: pdf({}), way: 'none' },
    { document: pdf({ remote_url: 'https://x/report.pdf' }), way: 'none' },
  ])('move $way: $document', ({ document, way, name = '' }) => {
    expect(getImagesOrPDFToBeUploaded([document])).toHaveLength(way === 'up' ? 1 : 0);
    expect(getImagesOrPDFToBeDownloaded([document])).toHaveLength(way === 'down' ? 1 : 0);
    if (way === 'down') expect(localName(document)).toBe(name);
  });
});
