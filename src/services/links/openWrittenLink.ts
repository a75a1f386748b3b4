import { isRefusedByPhones, isWebAddress } from '@/lib/siteAddress';
import { constants } from '@/resources/constants';
import { goTo } from '@/services/navigation/goTo';
import { openExternalLink } from './openExternalLink';

/** Follows a link that a member has written: nothing but mail and the web is opened. */
export function openWrittenLink(address: string): void {
  if (address.startsWith(constants.MAIL_TO) || isRefusedByPhones(address))
    openExternalLink(address);
  else if (isWebAddress(address)) goTo('WebBrowser', { title: address, url: address });
}
