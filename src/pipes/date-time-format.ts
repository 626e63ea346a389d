import { Pipe, PipeTransform } from '@angular/core';
import { format, isValid, parseISO } from 'date-fns';

/** Writes a stored time stamp with a pattern of DD, MM and YYYY; nothing for a date that is absent or unreadable. */
@Pipe({ name: 'dateTimeFormat' })
export class DateTimeFormatPipe implements PipeTransform {
  transform(value: string | Date | null | undefined, pattern: string): string {
    const date = value instanceof Date ? value : parseISO(value ?? '');
    if (!isValid(date)) return '';
    return format(date, pattern.replace('DD', 'dd').replace('YYYY', 'yyyy'));
  }
}
