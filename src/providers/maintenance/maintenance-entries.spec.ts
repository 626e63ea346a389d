import { MODIFICATION_HISTORY, STATUS_HISTORY } from '../../models/app-constants/status';
import {
  type MaintenanceEntry,
  type RecordFilter,
  commentEntry,
  documentEntry,
  materialEntry,
  passes,
} from './maintenance-entries';

const PLACE = { locname: 'Engine Room', sublocname: 'Boiler' };
const material = (fields: object) => ({ _id: 'm', comment: 'Painted', ...fields }) as never;

const changed = (last_modification_status: number, last_history_status: number) =>
  materialEntry({ ...PLACE, material: material({ last_modification_status, last_history_status }) } as never);
const comment = (comment_status: number, fields: object = {}) =>
  commentEntry(material({ comment_status, comment_date: '2026-06-01', ...fields }), PLACE) as MaintenanceEntry;
const document = (name: string, is_deleted = false) => documentEntry({ _id: name, name, is_deleted } as never);

const { DECLINED, DRAFT, VALIDATED } = MODIFICATION_HISTORY;
const ENTRIES: Readonly<Record<string, MaintenanceEntry>> = {
  draft: changed(DRAFT, STATUS_HISTORY.REMOVED),
  removed: changed(VALIDATED, STATUS_HISTORY.REMOVED),
  denied: changed(DECLINED, STATUS_HISTORY.DENIED),
  initial: changed(VALIDATED, STATUS_HISTORY.INITIAL),
  comment: comment(1),
  emptied: comment(1, { comment: '' }),
  'deleted comment': comment(2),
  order: document('Purchase Order'),
  'deleted note': document('Delivery Note', true),
};

it.each([
  ['All records', Object.keys(ENTRIES)],
  ['All hazardous materials', ['draft', 'removed', 'denied', 'initial']],
  ['Pending', ['draft']],
  ['Removed', ['removed']],
  ['Comment archived', ['comment']],
  ['Comment deleted', ['deleted comment']],
  ['All library documents', ['order', 'deleted note']],
  ['Archived documents', ['order']],
  ['Deleted documents', ['deleted note']],
  [['Delivery Note', 'Drawing reference'], ['deleted note']],
  [[], ['initial']],
] as [RecordFilter, string[]][])('The filter %j shows the maintenance records %j', (filter, expected) => {
  expect(Object.keys(ENTRIES).filter((name) => passes(ENTRIES[name] as MaintenanceEntry, filter))).toEqual(expected);
});
