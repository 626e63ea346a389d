import { Directive, Signal, computed, inject, input, output, signal } from '@angular/core';
import type { FormControl } from '@angular/forms';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { DeviceFacts } from '../../providers/device/device-facts';
import { PictureSource } from '../../providers/files/pickers';
import { ChosenFile, type FileEntry } from '../../models/pictures/chosen-file';
import { ChosenFiles } from '../../providers/pictures/chosen-files';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { shownName } from '../../providers/formats/file-name';
import { FormField } from '../forms/form-field';
import { chosenIn } from './chosen-in';

/**
 * A field that holds one file. While a chosen file is being prepared the control is pending: a form waits for it. What
 * was there before stays until the new file is ready.
 */
@Directive()
export abstract class FileSlot<Model extends ImageModel | PdfModel> extends FormField<FileEntry> {
  /** What the file is, where the caption asks for it. */
  readonly subject = input<string>();
  /** On the button that chooses a file. */
  readonly chooseText = input.required<string>();
  /** A new file is there. */
  readonly taken = output<ChosenFile>();

  /** Stands for a file that has no picture. */
  protected abstract readonly icon: string;
  /** What the browser's chooser offers. */
  protected abstract readonly accept: string;
  protected readonly thumbnail: Signal<string> = signal('');

  protected readonly files = inject(ChosenFiles);
  protected readonly stored = inject(StoredFiles);
  protected readonly isPhone = !inject(DeviceFacts).isPlatformBrowser();

  protected readonly title = computed(() => this.subject() ?? this.label());
  protected readonly isPreparing = this.follow(({ pending }) => pending);
  protected readonly document = computed(() => {
    const entry = this.value();
    return typeof entry === 'string' ? this.stored.document<Model>(entry) : undefined;
  });
  /** Empty without a file. A file whose document isn't on this device is kept all the same. */
  protected readonly name = computed(() => {
    const entry = this.value();
    if (typeof entry !== 'string') return shownName(entry.name);
    return entry && (shownName(this.document()?.filename ?? '') || 'Not on this device yet');
  });

  /** Whether a tap on the file opens it. */
  protected readonly isShowable: () => boolean = () => true;

  protected readonly hasCamera: boolean = false;
  protected readonly PictureSource = PictureSource;

  protected abstract pick(source: PictureSource): Promise<ChosenFile | undefined>;
  protected abstract read(file: File): Promise<ChosenFile | undefined>;
  protected abstract show(): Promise<void>;

  protected remove(): void {
    this.control().setValue('');
    this.control().markAsDirty();
  }

  protected takeFrom(source: PictureSource): Promise<void> {
    return this.take(this.pick(source));
  }

  private async take(choosing: Promise<ChosenFile | undefined>): Promise<void> {
    const control: FormControl<FileEntry> = this.control();
    control.markAsPending();
    const file = await choosing;
    if (!file) return control.updateValueAndValidity();
    control.setValue(file);
    control.markAsDirty();
    this.taken.emit(file);
  }

  protected async takeChosen(event: Event): Promise<void> {
    const file = chosenIn(event);
    if (file) await this.take(this.read(file));
  }
}
