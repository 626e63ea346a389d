import { Component } from '@angular/core';
import { AppConstants } from '../../models/app-constants';

/** How the browser version uses cookies. */
@Component({
  selector: 'cookie-policy',
  templateUrl: './cookie-policy.html',
  styleUrl: './cookie-policy.scss',
})
export class CookiePolicy {
  protected readonly protectionPolicy = AppConstants.ZL_PROTECTION_POLICY_URL;
}
