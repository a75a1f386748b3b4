import { useState } from 'react';
import { useColorScheme, View } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { RemovableRow } from '../swipe/RemovableRow';
import { GPT } from './slot/GPT';

type Props = {
  show: boolean;
  /** Exclusion values, such as a sponsor that the member has hidden. The ad server leaves out ads that match them. */
  customTargeting: readonly string[];
  addAdExclusion?: (value: string) => void;
};

/**
 * Returns the origin in which the ad's page runs. It differs from the web site's, because the page runs third-party scripts:
 * with the web site's own origin, they could read the member's tokens.
 */
function getAdOrigin(): string {
  const { protocol, host } = new URL(QVConfig.get('kindrelWebUrl'));
  return `${protocol}//ads.${host}`;
}

/** Sponsored row in the list of conversations. Renders nothing if there is no ad. */
export function ExpertQA({ show, customTargeting, addAdExclusion }: Props) {
  const styles = useStyles();
  const { $white } = useStyleVariables();
  const theme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const [isHidden, setIsHidden] = useState(false);
  const nativeAdUnitId = QVConfig.get('nativeAdUnitID');
  if (!show || !nativeAdUnitId || isHidden) return null;

  const ad = (
    <View style={styles.ad}>
      <GPT
        key={theme} // a new theme loads another ad
        adUnitId={nativeAdUnitId}
        adUnitSize={[[constants.AD_SIZE_FLUID]]}
        adUnitTargeting={{
          sm_status: customTargeting,
          [constants.AD_DFP_THEME_PARAMETER]: [theme],
        }}
        backgroundColor={$white}
        baseUrl={getAdOrigin()}
        slotRenderEnded={({ isEmpty }) => {
          if (isEmpty) setIsHidden(true);
        }}
      />
    </View>
  );
  if (isAndroid) return ad; // only iPhones and browsers have a Delete button for ads
  return (
    <RemovableRow
      onPressDelete={() => addAdExclusion?.('closed')}
      onRemoved={() => setIsHidden(true)}
    >
      {ad}
    </RemovableRow>
  );
}

const useStyles = createStyles({
  ad: { height: 82, overflow: 'hidden', backgroundColor: '$white' },
});
