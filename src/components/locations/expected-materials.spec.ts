import { TestBed } from '@angular/core/testing';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { KeptEntries } from '../../providers/screen/kept-entries';
import { LeavingProvider } from '../../providers/screen/leaving';
import { NavigationProvider } from '../../providers/screen/navigation';
import { ExpectedMaterials } from './expected-materials';

it('asks before a material goes that was checked', async () => {
  const confirm = vi.fn().mockResolvedValue(false);
  TestBed.configureTestingModule({
    providers: [
      { provide: AppManagerProvider, useValue: { confirm } },
      { provide: KeptEntries, useValue: { follow: () => undefined } },
      { provide: LeavingProvider, useValue: { watch: () => () => undefined } },
      { provide: NavigationProvider, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(ExpectedMaterials);
  const materials = [0, 1, 0].map((status, index) => ({ _id: `m${index}`, material_name: 'PCB', status }));
  for (const [name, value] of Object.entries({ materials, inspectionId: 'i', locationId: 'l' })) {
    fixture.componentRef.setInput(name, value);
  }
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  // The first one can't go.
  const remove = async (number: number) => {
    page.querySelectorAll<HTMLElement>('h3 ion-button')[number - 2]?.click();
    await fixture.whenStable();
    return page.querySelectorAll('ion-card').length;
  };

  expect(await remove(3)).toBe(2);
  expect(confirm).not.toHaveBeenCalled();
  expect(await remove(2)).toBe(2);
  confirm.mockResolvedValueOnce(true);
  expect(await remove(2)).toBe(1);
});
