import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AppConstants } from '../models/app-constants';
import { UserRole } from '../models/app-constants/users';
import { PAGE_LOADER } from '../providers/screen/navigation';
import { SideMenu } from './side-menu';

const { CLIENT, DO, EXPERT, MANAGER } = UserRole;
const STAFF = ['Dashboard', 'Search all ships', 'Reassign ships', 'Generate QR Code'];

describe('SideMenu', () => {
  beforeEach(() => {
    document.body.innerHTML = '<main id="pages"></main>';
  });

  it.each([
    [[CLIENT], ['Dashboard', 'Scan QR Code', 'Synchronize missing images']],
    [[EXPERT], [...STAFF, 'Synchronize missing images']],
    [
      [EXPERT, MANAGER],
      [...STAFF, 'Synchronize missing images'],
    ],
    [[DO], [...STAFF, 'Add a non-qualified User']],
    [[MANAGER], STAFF],
    [[], STAFF],
  ])('shows the roles %j their entries', async (roles, entries) => {
    AppConstants.LOGGED_IN_USER_ROLE = roles;
    AppConstants.MARINE_SITE_NAME = 'Marine';
    AppConstants.NAVOREL_SITE_NAME = 'Portal';
    const providers = [provideIonicAngular(), { provide: PAGE_LOADER, useValue: () => undefined }];
    TestBed.configureTestingModule({ providers });
    const menu = TestBed.createComponent(SideMenu);
    await menu.whenStable();
    const items = (menu.nativeElement as HTMLElement).querySelectorAll('ion-item');
    expect([...items].map((item) => item.textContent.trim())).toEqual([
      ...entries,
      'Marine',
      'Portal',
      'Contact IHM Support',
      'Legals',
      'Logout',
    ]);
  });
});
