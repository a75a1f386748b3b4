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
  /** What the member doesn't want to see again. */
  customTargeting: readonly string[];
  addAdExclusion?: (value: string) => void;
};

/** Its script is somebody else's: at the address of the product site it could read the member's tokens. */
function adOrigin(): string {
  const { protocol, host } = new URL(QVConfig.get('kindrelWebUrl'));
  return `${protocol}//ads.${host}`;
}

/** The sponsored row between the conversations. It takes no room when there is nothing to show. */
export function ExpertQA({ show, customTargeting, addAdExclusion }: Props) {
  const styles = useStyles();
  const { $white } = useStyleVariables();
  const theme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const [isClosed, setIsClosed] = useState(false);
  const unit = QVConfig.get('nativeAdUnitID');
  if (!show || !unit || isClosed) return null;

  const ad = (
    <View style={styles.ad}>
      <GPT
        key={theme}
        adUnitId={unit}
        adUnitSize={[[constants.AD_SIZE_FLUID]]}
        adUnitTargeting={{
          sm_status: customTargeting,
          [constants.AD_DFP_THEME_PARAMETER]: [theme],
        }}
        backgroundColor={$white}
        baseUrl={adOrigin()}
        slotRenderEnded={({ isEmpty }) => {
          if (isEmpty) setIsClosed(true);
        }}
      />
    </View>
  );
  if (isAndroid) return ad;
  return (
    <RemovableRow onPressDelete={() => addAdExclusion?.('closed')} onGone={() => setIsClosed(true)}>
      {ad}
    </RemovableRow>
  );
}

const useStyles = createStyles({
  ad: { height: 82, overflow: 'hidden', backgroundColor: '$white' },
});
