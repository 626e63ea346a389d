import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppConstants } from './app-constants';

@Component({ template: `{{ AppConstants.USERNAME }}` })
class Shows {
  protected readonly AppConstants = AppConstants;
}

describe('AppConstants', () => {
  it('redraws what shows a session value', async () => {
    const screen = TestBed.createComponent(Shows);
    await screen.whenStable();
    AppConstants.USERNAME = 'surveyor';
    await screen.whenStable();
    expect((screen.nativeElement as HTMLElement).textContent).toBe('surveyor');
  });
});
