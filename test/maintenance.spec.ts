import { type Locator, type Page, expect } from '@playwright/test';
import type { RunningServer } from '../server/server.ts';
import { type Verdict, survey } from '../server/survey.ts';
import { MODIFICATION_HISTORY } from '../src/models/app-constants/status.ts';
import { expectToast, signIn, test } from './support/app.ts';
import { pdfText } from './support/pdf-text.ts';
import { cutConnection, pretendPhone } from './support/phone.ts';

const PHONE = { viewport: { width: 390, height: 844 }, serviceWorkers: 'block' } as const;
const PICTURE = 'server/sample-data/pictures/onboard-03.jpg';
const SHIP = { hasText: 'Norrland Tern' };
const SWITCHBOARD = 'Main switchboard, engine control room';

const { READY_FOR_ZL_SURVEY } = MODIFICATION_HISTORY;

test.use(PHONE);

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const choose = (page: Page, answer: string) =>
  page.locator('.choice:visible', { hasText: RegExp(`^\\s*${answer}\\s*$`) }).click();
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last().click();

/** What the hub counts, by stage. */
async function expectCounts(page: Page, expected: Readonly<Record<string, number>>): Promise<void> {
  await expect
    .poll(async () => {
      const stages = await page.locator('ihm-invenoty-client-page .entries button').allInnerTexts();
      return Object.fromEntries(stages.map((text) => text.split('\n')).map(([count, name]) => [name, Number(count)]));
    })
    .toEqual(expected);
}

async function openShip(page: Page, card: string): Promise<void> {
  await page.locator('ion-card:visible', SHIP).getByText('Last Sync').click();
  await page.locator('ion-card:visible', { hasText: card }).click();
}

/** Zone by zone until it comes into view. */
async function openPlace(page: Page, place: string): Promise<void> {
  const zone = page.locator('onboard-tab .pager h2');
  await zone.waitFor();
  while (!(await page.getByText(place).isVisible())) {
    // Without its count, which may yet change after a save.
    const [former = ''] = (await zone.innerText()).split(' (');
    await press(page, 'Next zone');
    await expect(zone).not.toContainText(former);
  }
  await page.getByText(place).click();
}

async function synchronise(page: Page): Promise<void> {
  await page.context().setOffline(false);
  await page.reload();
  await expect(page.locator('.list-head').getByText('Last Sync')).toBeVisible();
  await openShip(page, 'Maintain IHM Inventory');
}

/** Takes the two photos that each check has. */
async function photograph(page: Page): Promise<void> {
  await takePhoto(page.locator('photo-tile').first());
  await takePhoto(page.locator('photo-tile').last());
}

async function takePhoto(tile: Locator): Promise<void> {
  await tile.getByRole('button').first().click();
  await expect(tile.getByRole('button', { name: 'Show' })).toBeVisible();
}

async function makeReports(page: Page, button: string): Promise<void> {
  await press(page, button);
  await expect(page.getByText('successfully created')).toBeVisible();
}

/** How many modifications the server knows at this stage. */
function waitingFor({ documents }: RunningServer, stage: MODIFICATION_HISTORY): number {
  return documents.ofType('expected_hazard').filter((material) => material['last_modification_status'] === stage)
    .length;
}

/** What the latest report of the list says. */
async function readLatest(page: Page): Promise<string> {
  await page.getByRole('button', { name: 'Latest' }).click();
  const opened = page.waitForEvent('popup');
  await press(page, 'Open PDF In New Window');
  const tab = await opened;
  await expect(tab).toHaveURL(/filekey=/);
  const file = await page.request.get(tab.url());
  return pdfText(new Uint8Array(await file.body()));
}

/** Answers all modifications that wait for the surveyor. */
async function answerAll({ documents }: RunningServer, verdictOn: (material: string) => Verdict): Promise<void> {
  const isWaiting = ({ last_modification_status: status }: Record<string, unknown>) => status === 3 || status === 4;
  for (const { _id, material_name } of documents.ofType('expected_hazard').filter(isWaiting)) {
    const verdict = verdictOn(String(material_name));
    await survey(documents, _id, verdict, verdict === 'denied' ? 'Where have the lamps gone?' : '');
  }
}

test('a ship owner keeps up an inventory for a year', async ({ page, browser, server }) => {
  await pretendPhone(page);
  page.on('filechooser', (chooser) => void chooser.setFiles(PICTURE));
  await signIn(page, 'olof');
  await openShip(page, 'Maintain IHM Inventory');
  const stages = {
    Denied: 1,
    Drafts: 1,
    'Request IHM Expert for Sampling': 1,
    'Ready for ZL survey': 1,
    Validated: 1,
    'IHM Expert requested': 1,
    'Pending review': 1,
  };
  await expectCounts(page, stages);
  await cutConnection(page);
  await page.addLocatorHandler(page.getByRole('button', { name: 'Work Offline' }), (button) => button.click());

  await test.step('adds a material, changes another and leaves a third to an expert, at sea', async () => {
    await page.locator('ihm-invenoty-client-page').getByRole('button', { name: 'IHM Inventory' }).click();
    await openPlace(page, SWITCHBOARD);
    await press(page, 'Add Hazardous material');
    await page.getByLabel('Hazardous material name').selectOption('Lead');
    await page.getByLabel('Document analysis result').selectOption('Unknown');
    await page.getByLabel('Check procedures').selectOption('Visual');
    await press(page, 'Inspect now');
    await photograph(page);
    await choose(page, 'Contained');
    await page.getByPlaceholder('Quantity').fill('2');
    await choose(page, 'KG');
    await press(page, 'Save');
    await expect(page.getByRole('button', { name: /^Lead/ })).toBeVisible();

    await page.getByRole('button', { name: /^Mercury/ }).click();
    await press(page, 'Create a new modification');
    await photograph(page);
    await choose(page, 'Not Contained');
    await press(page, 'Save');
    await page.getByRole('button', { name: /^PCB/ }).click();
    await press(page, 'Create a new modification');
    await press(page, 'Sample Check');
    await choose(page, 'Request for Zelmar IHM Expert to do the sample check');
    await press(page, 'Save');
    await press(page, 'Confirm');
    await expect(page.getByRole('button', { name: /^PCB/ })).toBeVisible();
    await back(page);
    await back(page);
    await expectCounts(page, { ...stages, 'Request IHM Expert for Sampling': 2, 'Ready for ZL survey': 3 });

    await page.getByRole('button', { name: 'Request IHM Expert for Sampling' }).click();
    await press(page, 'Request IHM Expert for Sampling');
    const dialog = page.locator('ion-modal');
    await dialog.getByRole('textbox', { name: 'Email requester' }).fill('olof@norrland.example');
    await dialog.getByRole('textbox', { name: 'Telephone' }).fill('+46 31 555 0142');
    // Beside the dialog, as people do to be rid of the keyboard.
    await dialog.locator('ion-backdrop:visible').click({ position: { x: 4, y: 4 } });
    await dialog.getByLabel('Proposed survey date').fill('2020-03-02');
    await dialog.getByRole('button', { name: 'Request IHM Expert for Sampling' }).click();
    await expect(dialog.getByText('Please choose today or a later day')).toBeVisible();
    await dialog.getByLabel('Proposed survey date').fill('2099-03-02');
    await dialog.getByRole('button', { name: 'Request IHM Expert for Sampling' }).click();
    await expectToast(page, 'goes out with the next synchronisation');
    const asked = { ...stages, 'Request IHM Expert for Sampling': 0, 'IHM Expert requested': 3 };
    await expectCounts(page, { ...asked, 'Ready for ZL survey': 3 });
    await synchronise(page);
    await expect.poll(() => server.documents.ofType('email_to_manager')).toMatchObject([{ status: 1 }]);
  });

  await test.step('the expert takes the samples, enters the results and sends them back with two reports', async () => {
    const emil = await (await browser.newContext(PHONE)).newPage();
    emil.on('filechooser', (chooser) => void chooser.setFiles(PICTURE));
    await emil.goto(server.url);
    await signIn(emil, 'emil');
    await openShip(emil, 'To-Do');
    const takeSample = async (place: string) => {
      await openPlace(emil, place);
      await photograph(emil);
      await emil.getByPlaceholder('Quantity').fill('20');
      await choose(emil, 'g');
      await emil.getByText('PiCA').click();
    };
    await takeSample('Officers corridor, starboard');
    await press(emil, 'Save');
    await takeSample(SWITCHBOARD);
    await press(emil, 'Enter lab results');
    await choose(emil, 'Contained, below threshold value');
    await press(emil, 'Save');
    await emil.locator('ion-segment-button', { hasText: 'Lab results (1/3)' }).click();
    await press(emil, 'Set all pending result as Not contained');
    await press(emil, 'Confirm');
    await press(emil, 'Generate additional reports');
    for (const report of ['Additional Sample List', 'Report of Additional Sampling']) {
      await emil.getByRole('button', { name: report }).click();
      await makeReports(emil, `Create New ${report}`);
      await expect(emil.getByText('successfully created')).toBeHidden();
      await back(emil);
    }
    await back(emil);
    await press(emil, 'Submit back to the client');
    await press(emil, 'Confirm');
    await expect.poll(() => waitingFor(server, READY_FOR_ZL_SURVEY)).toBe(6);
  });

  const settled = {
    ...stages,
    'Request IHM Expert for Sampling': 0,
    'Ready for ZL survey': 0,
    'IHM Expert requested': 0,
  };
  await test.step('the surveyor takes all over, denies one and validates the rest', async () => {
    await answerAll(server, () => 'review');
    await synchronise(page);
    await expectCounts(page, { ...settled, 'Pending review': 7 });
    await answerAll(server, (material) => (material === 'Mercury' ? 'denied' : 'validated'));
    await synchronise(page);
    await expectCounts(page, { ...settled, Denied: 2, 'Pending review': 0, Validated: 7 });
  });

  await test.step('the owner mends what was denied', async () => {
    await page.getByRole('button', { name: '2 Denied' }).click();
    await page.getByRole('button', { name: /^Mercury.*Where have the lamps gone/ }).click();
    await page.getByRole('button', { name: /^Modify/ }).click();
    await photograph(page);
    await choose(page, 'Not Contained');
    await press(page, 'Save');
    await back(page);
    await expectCounts(page, { ...settled, 'Ready for ZL survey': 1, 'Pending review': 0, Validated: 7 });
    await expect.poll(() => waitingFor(server, READY_FOR_ZL_SURVEY)).toBe(1);
    await answerAll(server, () => 'validated');
    await synchronise(page);
    await expectCounts(page, { ...settled, 'Pending review': 0, Validated: 8 });
  });

  await test.step('and has the changes told in new reports', async () => {
    await page.getByRole('button', { name: '8 Validated' }).click();
    await makeReports(page, 'Generate maintenance reports');
    const text = await readLatest(page);
    expect(text).toMatch(/MercuryVisual\S+RemovedSJ-\d+/);
    expect(text).toMatch(/LeadVisual\S+NewSJ-\d+/);
    await back(page);
    await expect(page.getByText('No modifications here')).toBeVisible();
    await back(page);
    await expectCounts(page, { ...settled, 'Pending review': 0, Validated: 0 });
    await page.getByRole('button', { name: 'Maintenance Records' }).click();
    await press(page, 'Filter');
    await page.locator('ion-popover').getByText('Removed', { exact: true }).click();
    await expect(page.getByText(/^Removed: \d+ of/)).toBeVisible();
    await expect(page.getByRole('button', { name: /^Mercury .*Removed · Validated \d\d\/\d\d\/\d{4}$/ })).toBeVisible();
    await expect(page.getByRole('button', { name: /^Lead/ })).toBeHidden();
  });
});
