import { NON_ZL_SHIP } from '../../models/app-constants/document-types';
import { shipKey, withSyncedShips } from './sync-times';

describe('Times of synchronisation', () => {
  it('tell ships apart that have no register number here', () => {
    const numbers = [
      { ship_reg_no: 'ZL1', ship_imo_no: '901' },
      { ship_reg_no: NON_ZL_SHIP, ship_imo_no: '902' },
      { ship_reg_no: '', ship_imo_no: '903' },
    ];
    expect(numbers.map(shipKey)).toEqual(['ZL1', '902', '903']);
    expect(withSyncedShips([{ ship_reg_no: '902', last_sync: 'old' }], numbers, 'new')).toEqual([
      { ship_reg_no: '902', last_sync: 'new' },
      { ship_reg_no: 'ZL1', last_sync: 'new' },
      { ship_reg_no: '903', last_sync: 'new' },
    ]);
  });
});
