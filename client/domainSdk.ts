import { registerBarrelPackage, registerFarmHarvestPackage, registerGrnPackage } from '@/domain/collection'
import { type EventContextConfiguration, entityManager, kernelValues, serializable } from '@/domain/kernel'
import {
  registerFarmerPackage,
  registerFarmPackage,
  registerFilePackage,
  registerPlotPackage,
  registerVillagePackage,
  registerZonePackage,
  registryValues,
} from '@/domain/registry'

/** Makes the domain ready for use: what can be written as text, and which class stands behind each entity type. */
export const DomainSdk = {
  bootstrap(): void {
    serializable(kernelValues)
    serializable(registryValues)
    registerZonePackage()
    registerVillagePackage()
    registerFilePackage()
    registerPlotPackage()
    registerFarmPackage()
    registerFarmerPackage()
    registerBarrelPackage()
    registerFarmHarvestPackage()
    registerGrnPackage()
  },

  changeContext(configuration: EventContextConfiguration): void {
    entityManager().setEventContext(configuration)
  },
}
