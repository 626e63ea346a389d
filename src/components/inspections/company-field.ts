import { Component, OnInit, input } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { CompanyNameData, hazmatNameData } from '../../providers/value-lists/company-lists';
import { ChoiceField } from '../forms/choice-field';
import { SuggestionField } from '../forms/suggestion-field';

/** A hazmat expert company: out of the list, or any other. One of the list brings its address along. */
@Component({
  selector: 'company-field',
  imports: [ChoiceField, SuggestionField],
  template: `
    @if (isFree()) {
      <suggestion-field
        [control]="control()"
        [label]="label()"
        [choices]="companies"
        [message]="message()"
        (settled)="takeAddress()"
      />
    } @else {
      <choice-field
        placeholder="Select from list"
        [control]="control()"
        [label]="label()"
        [choices]="companies"
        [message]="message()"
        (change)="takeAddress()"
      />
    }
  `,
  host: { style: 'display: contents' },
})
export class CompanyField implements OnInit {
  readonly control = input.required<FormControl<string>>();
  readonly address = input.required<FormControl<string>>();
  readonly label = input.required<string>();
  readonly message = input.required<string>();
  /** Whether a company may be named that isn't in the list. */
  readonly isFree = input.required<boolean>();

  protected readonly companies = hazmatNameData;
  private lastName = '';

  ngOnInit(): void {
    this.lastName = this.control().value;
  }

  /** An address that the user has corrected stays as long as the company does. */
  protected takeAddress(): void {
    const { value: name } = this.control();
    if (name === this.lastName) return;
    this.lastName = name;
    const company = CompanyNameData.find((known) => known.name === name);
    if (!company) return;
    this.address().setValue(company.address);
    this.address().markAsDirty();
  }
}
