import { cardOfEntry } from './ship-entry';

describe('cardOfEntry', () => {
  it('takes what an entry has, and leaves out one that can not be read', () => {
    const shipGeneralDetailsModel = JSON.stringify({ ship_name: 'Aurora', ship_reg_no: 'ZL1', flag: 'Malta' });
    const shipAssignmentModels = ['{"user_id":"ada"}'];
    const shipCreationModel = JSON.stringify({ uid: 'ship-1', cdt: '2024' });
    expect(
      cardOfEntry({ shipCreationModel, shipGeneralDetailsModel, shipClientModel: 'null', shipAssignmentModels }),
    ).toMatchObject({
      id: 'ship-1',
      timestamp: '2024',
      shipName: 'Aurora',
      flag: 'MALTA',
      client: '',
      shipAssignmentModels,
    });
    const [shipOfNoName, client] = ['{"ship_name":null,"ship_reg_no":7,"flag":{}}', '{"uid":"c","assigned_to":"ada"}'];
    expect(cardOfEntry({ shipGeneralDetailsModel: shipOfNoName, shipClientModel: client })).toMatchObject({
      ...{ shipName: '', shipRegno: '7', flag: '' },
      shipClientModel: { assigned_to: ['ada'] },
    });
    expect(cardOfEntry({ shipCreationModel: '{' })).toBeUndefined();
  });
});
