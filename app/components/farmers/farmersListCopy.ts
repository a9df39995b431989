import { t } from '@/app/core/texts'

/** What a list of farmers says when it has none to show. */
export const farmersListCopy = (isSearching: boolean) => ({
  errorLabel: t('general.farmers.failedToLoadLabel'),
  emptyTitle: t('general.farmers.search.noResults.title'),
  emptySubtitle: isSearching ? t('general.farmers.search.noResults.subtitle') : undefined,
})
