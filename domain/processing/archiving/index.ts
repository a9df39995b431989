export * from './FarmHarvestArchiver'
export * from './HarvestArchiver'
export * from './ShipmentArchiver'
