/** What the photos taken on board show: `onboard-01.jpg` the first, `onboard-02.jpg` the second, and so on. */
export const ONBOARD_PHOTOS = [
  'lagged steam pipes in the engine room',
  'a flange with its gasket',
  'an auxiliary boiler with its insulation',
  'an electrical switchboard',
  'cables passing a bulkhead through sealing putty',
  'a mooring winch with its brake',
  'worn deck paint beside a hatch',
  'the hull side with its antifouling line',
  'ceiling panels in a cabin corridor',
  'the compressor of the provision refrigeration plant',
  'a diesel engine with its exhaust pipe',
  'a fire door with its seal',
] as const;
