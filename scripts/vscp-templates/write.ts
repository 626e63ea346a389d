import { writeFileSync } from 'node:fs';
import { VSCPTemplateFiles } from '../../src/providers/value-lists/ship-lists';
import { templateRows } from './template-rows';

for (const [shipType, file] of Object.entries(VSCPTemplateFiles)) {
  const rows = templateRows(shipType).map((row) => JSON.stringify(row));
  writeFileSync(`src/assets/VSCP_Templates/${file}`, `[\n${rows.join(',\n')}\n]\n`);
}
