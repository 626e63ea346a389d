import { TestBed } from '@angular/core/testing';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { StepCounters } from '../../providers/screen/step-counters';
import { FourPaginationHeaderComponent } from './pagination-header';

describe('wizard steps', () => {
  it('lead to every step that has been reached and to no other', async () => {
    const counters = new StepCounters();
    TestBed.configureTestingModule({ providers: [{ provide: AppManagerProvider, useValue: counters }] });
    const fixture = TestBed.createComponent(FourPaginationHeaderComponent);
    const buttons = (): HTMLButtonElement[] => [...fixture.nativeElement.querySelectorAll('button')];
    const press = async (step: number) => {
      buttons()[step - 1].click();
      await fixture.whenStable();
      return buttons().map((button) => button.className);
    };
    await fixture.whenStable();

    expect(await press(2)).toEqual(['darkred', 'darkgrey', 'darkgrey', 'darkgrey']);
    counters.fourPaginationStartNo = counters.fourPaginationMaxClickedNo = 3;
    expect(await press(4)).toEqual(['dark', 'dark', 'darkred', 'darkgrey']);
    expect(await press(1)).toEqual(['darkred', 'dark', 'dark', 'darkgrey']);
    expect(await press(3)).toEqual(['dark', 'dark', 'darkred', 'darkgrey']);
  });
});
