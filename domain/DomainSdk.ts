import { registerBarrelPackage, registerFarmHarvestPackage, registerGrnPackage } from './collection'
import { type EventContextConfiguration, entityManager, kernelValues, serializable } from './kernel'
import {
  FarmHarvestArchiver,
  registerBatchCommentPackage,
  registerBatchMetricPackage,
  registerBatchPackage,
  registerDryingTablePackage,
  registerJuteBagHarvestPackage,
  registerJuteBagPackage,
  registerJuteBagsStoragePackage,
  registerShipmentPackage,
  registerTumblerPackage,
} from './processing'
import {
  registerFarmerPackage,
  registerFarmPackage,
  registerFilePackage,
  registerPlotPackage,
  registerVillagePackage,
  registerZonePackage,
  registryValues,
} from './registry'

interface DomainOptions {
  /** With `registerArchiver` this process archives what is finished. A handset leaves that to the server. */
  entityRegister?: { registerArchiver?: boolean }
}

/** The set-up of the domain. */
export const DomainSdk = {
  /** Once per process, before any entity is made, loaded or read from a text. */
  bootstrap({ entityRegister = {} }: DomainOptions = {}): void {
    serializable(kernelValues)
    serializable(registryValues)

    registerZonePackage()
    registerVillagePackage()
    registerFilePackage()
    registerPlotPackage()
    registerFarmPackage()
    registerFarmerPackage()
    registerBarrelPackage()
    registerBatchPackage()
    registerBatchCommentPackage()
    registerBatchMetricPackage()
    registerDryingTablePackage()
    registerFarmHarvestPackage()
    if (entityRegister.registerArchiver) entityManager.registerArchiver(new FarmHarvestArchiver())
    registerGrnPackage()
    registerJuteBagPackage()
    registerJuteBagHarvestPackage()
    registerJuteBagsStoragePackage()
    registerShipmentPackage(entityRegister)
    registerTumblerPackage()
  },

  /** Gives the entity manager its storages, the clock and the position source. */
  configure: entityManager.init,

  /** Who works where from now on. What the configuration does not name stays as it is. */
  changeContext(configuration: EventContextConfiguration): void {
    entityManager().setEventContext(configuration)
  },
}
