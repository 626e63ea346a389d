import { Component } from '@angular/core';
import { WizardSteps } from './wizard-steps';

/** The steps of the ship wizard. */
@Component({ selector: 'two-pagination-header', imports: [WizardSteps], template: `<wizard-steps size="two" />` })
export class TwoPaginationHeaderComponent {}

/** The steps of the location wizard. */
@Component({ selector: 'four-pagination-header', imports: [WizardSteps], template: `<wizard-steps size="four" />` })
export class FourPaginationHeaderComponent {}

/** The steps of the inspection wizard. */
@Component({ selector: 'five-pagination-header', imports: [WizardSteps], template: `<wizard-steps size="five" />` })
export class FivePaginationHeaderComponent {}

/** The steps of the inspection's edit page. */
@Component({ selector: 'pagination-header', imports: [WizardSteps], template: `<wizard-steps size="six" />` })
export class PaginationHeaderComponent {}
