import { TestBed } from '@angular/core/testing';
import type { PageParameters } from '../../models/page-parameters';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { AddCommentPopupPage } from './add-comment-popup-page';

type Given = Partial<PageParameters['AddCommentPopupPage']['param_data']>;

async function open(given: Given) {
  const close = vi.fn();
  const appManager = { showToast: vi.fn(), ask: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: NavigationProvider, useValue: { close } },
      { provide: AppManagerProvider, useValue: appManager },
    ],
  });
  const fixture = TestBed.createComponent(AddCommentPopupPage);
  const param_data = { prevPage: 'Report', title: 'Comment', isEditAllowed: true, ...given };
  fixture.componentRef.setInput('param_data', param_data);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const buttons = [...page.querySelectorAll<HTMLElement>('.footer-bar ion-button')];
  const note = page.querySelector('textarea') as HTMLTextAreaElement;
  return {
    ...appManager,
    close,
    note,
    buttons: buttons.map(({ textContent }) => textContent.trim()),
    press: (text: string) => buttons.find(({ textContent }) => textContent.trim() === text)?.click(),
    type: (text: string) => {
      note.value = text;
      note.dispatchEvent(new Event('input'));
    },
  };
}

it.each([
  [{ prevPage: 'Modificatn_History', commentText: 'Ask the yard' }, ['Delete', 'Cancel', 'Save']],
  [{ prevPage: 'Modificatn_History' }, ['Cancel', 'Save']],
  [{ prevPage: 'Report' }, ['Cancel', 'Save']],
  [{ prevPage: 'Modificatn_History', isEditAllowed: false }, []],
] as [Given, string[]][])('offers for a note of %o: %o', async (given, buttons) => {
  const dialog = await open(given);
  expect(dialog.buttons).toEqual(buttons);
  expect(dialog.note.disabled).toBe(given.isEditAllowed === false);
});

it('tells an emptied note from none, and asks before one is deleted', async () => {
  const dialog = await open({ commentText: 'Ask the yard', prevPage: 'Modificatn_History' });
  dialog.type('Größe');
  dialog.press('Save');
  expect(dialog.showToast).toHaveBeenCalledWith('Please use only english characters in comments', 'top');
  dialog.ask.mockResolvedValueOnce('Cancel');
  dialog.press('Delete');
  await vi.waitFor(() => expect(dialog.ask).toHaveBeenCalledOnce());
  expect(dialog.close).not.toHaveBeenCalled();
  const answers = () => dialog.close.mock.calls.map(([, answer]) => answer);
  dialog.type('');
  dialog.press('Save');
  dialog.press('Cancel');
  dialog.ask.mockResolvedValueOnce('Confirm');
  dialog.press('Delete');
  await vi.waitFor(() => expect(answers()).toEqual(['', undefined, '$$$$']));
});

it('stays open with a note that could not be stored', async () => {
  const store = vi.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  const dialog = await open({ store });
  dialog.type('Ask the yard');
  dialog.press('Save');
  await vi.waitFor(() => expect(store).toHaveBeenCalledWith('Ask the yard'));
  expect(dialog.close).not.toHaveBeenCalled();
  dialog.press('Save');
  await vi.waitFor(() => expect(dialog.close).toHaveBeenCalledOnce());
});
