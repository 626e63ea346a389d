import { AfterViewInit, Component, ElementRef, inject, viewChild } from '@angular/core';
import { IonApp, IonNav } from '@ionic/angular';
import { NavigationProvider, PageStack } from '../providers/navigation/navigation';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonNav],
  template: `<ion-app><ion-nav #nav swipeGesture="false" /></ion-app>`,
})
export class MyApp implements AfterViewInit {
  private readonly navigation = inject(NavigationProvider);
  private readonly nav = viewChild.required('nav', { read: ElementRef<PageStack> });

  ngAfterViewInit(): void {
    this.navigation.useStack(this.nav().nativeElement as PageStack);
    void this.navigation.setRoot('LoginPage');
  }
}
