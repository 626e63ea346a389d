/**
 * What the content of an inspection is opened for, unless for the inspection itself: to look at a closed one, for the
 * sample checks that a client has asked an expert to make, or as the client's own inventory.
 */
export type InspectionMode = 'CLOSED_INSPECTION' | 'CLIENT_MAINTAINANCE' | 'IHM_INVENTORY';

/**
 * Where a client comes from to modify one material of the inventory: from the records of his modifications, from what is
 * known of a location's materials, or from adding one.
 */
export type ModificationMode = 'Modificatn_Record' | 'Modificatn_History' | 'AddNewHazardPage';
