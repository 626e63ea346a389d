import { TestBed } from '@angular/core/testing';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import { storeInspection } from '../../providers/inspections/test-inspection';
import { ModificationRecords } from '../../providers/maintenance/modification-records';
import { NavigationProvider } from '../../providers/screen/navigation';
import { ModificationRecord } from './modification-record';

afterEach(() => vi.unstubAllGlobals());

it.each([MODIFICATION_HISTORY.DRAFT, MODIFICATION_HISTORY.ALL])(
  'The list of type %i says that it has failed, whatever the reason',
  async (type) => {
    const reported = vi.fn();
    vi.stubGlobal('reportError', reported);
    TestBed.configureTestingModule({ providers: [{ provide: NavigationProvider, useValue: {} }] });
    await storeInspection([], UserRole.CLIENT);
    const reason = new TypeError('No such field');
    const fail = () => Promise.reject(reason);
    Object.assign(TestBed.inject(ModificationRecords), { groupsOf: fail, everything: fail });
    const fixture = TestBed.createComponent(ModificationRecord);
    const inputs = { type, inspectionId: 'i', shipData: { id: 's' } };
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    const page: HTMLElement = fixture.nativeElement;
    page.dispatchEvent(new Event('ionViewWillEnter'));
    await vi.waitFor(() => expect(page.querySelector('list-state')?.textContent).toContain('Something went wrong'));
    expect(reported).toHaveBeenCalledWith(reason);
  },
);
