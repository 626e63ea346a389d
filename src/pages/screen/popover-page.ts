import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonListHeader } from '@ionic/angular/ion-list-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { addCircle } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { LabResultFillinProvider } from '../../providers/inspections/lab-result-fillin';
import { thisPage } from '../../providers/screen/this-page';
import { ReportServiceProvider } from '../../providers/reports/report-service';

interface CheckBoxEntry {
  readonly type: string;
  readonly isChecked: boolean;
}

/** The shared pick list: hands back the text that was tapped, or the list of those that were ticked. */
@Component({
  selector: 'page-popover',
  imports: [
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonItem,
    IonList,
    IonListHeader,
    IonTitle,
    IonToolbar,
  ],
  templateUrl: './popover-page.html',
  styleUrl: './popover-page.scss',
})
export class PopoverPage implements OnInit {
  readonly dataArr = input<readonly (string | { name: string })[]>([]);
  /** Turns the plain list into the filter of the maintenance records, with three headed groups. */
  readonly recordType = input<readonly string[]>();
  readonly commentArr = input<readonly string[]>([]);
  readonly showCheckboxes = input(false);
  /** The pickers shown as dialogs: the inspection's supporting documents, or with `isFibreType` the fibre types. */
  readonly isSelectSupportingDocs = input(false);
  readonly isFibreType = input(false);
  readonly inspection_id = input('');
  /** What was chosen before, joined by commas. */
  readonly selectedDocs = input<string>();

  private readonly page = thisPage<'PopoverPage'>();
  private readonly labResults = inject(LabResultFillinProvider);
  private readonly reports = inject(ReportServiceProvider);

  protected readonly checkBoxList = signal<readonly CheckBoxEntry[]>([]);
  protected readonly masterCheck = computed(() => this.checkBoxList().every((entry) => entry.isChecked));
  protected readonly selectButtonText = computed(() =>
    this.masterCheck() ? AppConstants.SHIP_ASSIGN.TXT_DESELECT_ALL : AppConstants.SHIP_ASSIGN.TXT_SELECT_ALL,
  );

  private readonly texts = computed(() =>
    this.dataArr().map((entry) => (typeof entry === 'string' ? entry : entry.name)),
  );
  protected readonly groups = computed(() => {
    const recordType = this.recordType();
    if (!recordType) return [{ heading: '', texts: this.texts() }];
    return [
      { heading: '', texts: [AppConstants.MODIFICATION_SELECTED_FILTER_TEXT.ALL] },
      { heading: 'Hazardous Materials', texts: this.texts() },
      { heading: 'IHM Library', texts: recordType },
      { heading: 'Comments', texts: this.commentArr() },
    ];
  });
  protected readonly heading = computed(() => {
    if (!this.isSelectSupportingDocs()) return AppConstants.MODIFICATION_SELECTED_FILTER_TEXT.SELECT_DOC;
    return this.isFibreType() ? 'Select fibre type' : 'Select documents';
  });

  constructor() {
    addIcons({ addCircle });
  }

  ngOnInit(): void {
    if (this.isSelectSupportingDocs() && !this.isFibreType()) void this.getSupportingDocs(this.inspection_id());
    else this.setData();
  }

  protected selected(text: string): void {
    void this.page.close(text);
  }

  protected applyFilter(): void {
    const checked = this.checkBoxList().filter((entry) => entry.isChecked);
    void this.page.close(checked.map((entry) => entry.type));
  }

  protected addSupportDocClicked(): void {
    void this.page.close('addSupportDocs');
  }

  protected selectAll(): void {
    const isChecked = !this.masterCheck();
    this.checkBoxList.update((entries) => entries.map((entry) => ({ ...entry, isChecked })));
  }

  protected checkEvent(changed: CheckBoxEntry, isChecked: boolean): void {
    this.checkBoxList.update((entries) =>
      entries.map((entry) => (entry === changed ? { ...entry, isChecked } : entry)),
    );
  }

  private setData(): void {
    const chosen = this.isFibreType() ? this.chosenNames() : [];
    this.checkBoxList.set(this.texts().map((type) => ({ type, isChecked: chosen.includes(type) })));
  }

  private async getSupportingDocs(inspectionId: string): Promise<void> {
    const inspection = await this.labResults.getRecordData(inspectionId, AppConstants.DocumentType.INSPECTION);
    const documents = await this.reports.getSupportingDocumensArray(inspection);
    const names = documents.map((document) => (document === 'fail' ? '' : document.display_name)).filter(Boolean);
    const chosen = this.chosenNames();
    this.checkBoxList.set(names.map((type) => ({ type, isChecked: chosen.includes(type) })));
  }

  private chosenNames(): string[] {
    const names = this.selectedDocs()?.split(',') ?? [];
    return names.map((name) => name.trim());
  }
}
