import { isRefusedByPhones, isWebAddress, sitePage } from '@/lib/siteAddress';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { goTo } from '@/services/navigation/goTo';
import { followLink } from './followLink';
import { openExternalLink } from './openExternalLink';
import { convertToProcessableUrl } from './siteLinks';

/** A post or member of whom somebody shared the address is shown by the app itself. */
async function openPage(address: string): Promise<void> {
  const isShared = /^\/(thread|profile)\/?$/.test(sitePage(address) ?? '');
  const link = isShared ? await convertToProcessableUrl(address) : address;
  if (isWebAddress(link)) goTo('WebBrowser', { title: address, url: address });
  else followLink({ link: link.replace(`/${appEvents.EMAIL_DIGEST_FROM}`, '') }); // it came by no e-mail
}

/** Follows a link that a member has written: nothing but mail and the web is opened. */
export function openWrittenLink(address: string): void {
  if (address.startsWith(constants.MAIL_TO) || isRefusedByPhones(address))
    openExternalLink(address);
  else if (isWebAddress(address)) void openPage(address);
}
