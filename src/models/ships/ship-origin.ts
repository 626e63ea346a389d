/** Where a ship was opened: in the user's own list, or among those that the online search has found. */
export type ShipOrigin = 'INSPECTION_DASHBOARD' | 'SEARCH';
