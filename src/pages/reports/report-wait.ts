import { Component, computed, inject } from '@angular/core';
import { NewReports } from '../../providers/reports/new-reports';
import { REPORT_KINDS } from '../../providers/reports/report-kinds';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { LongWait } from '../../components/screen/long-wait';

/** Covers a page while a report is made that was asked for there, and keeps the user on it. */
@Component({
  selector: 'report-wait',
  imports: [LongWait],
  template: `
    @if (title(); as title) {
      <long-wait
        [heading]="title"
        reason="The server is putting the report together. That can take up to two minutes."
      />
    }
  `,
})
export class ReportWait {
  private readonly reports = inject(NewReports);
  protected readonly title = computed(() => {
    const kind = this.reports.underWay();
    return kind && REPORT_KINDS[kind].title;
  });

  constructor() {
    askBeforeLeaving(
      () => this.title() !== undefined,
      async () => false,
    );
  }
}
