import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useOnePress } from '@/core/hooks/useOnePress';
import { formatMoney } from '@/core/money';
import { showMessage } from '@/core/snackbar/tell';

import { LOYALTY_POINTS_STATUSES } from '../constants';
import { useLoyaltyPoints } from '../loyalty/useLoyaltyPoints';
import type { PointItem } from '../replies';
import { AnimatedSnackbar, SnackBarTypes } from './AnimatedSnackbar';

const claimed = { type: SnackBarTypes.success, message: 'Points successfully claimed.' };
const failed = { type: SnackBarTypes.error, message: 'Failed to claim points.' };

/** Claims the points of one purchase, under its prescription. It is good for one try. */
export function LoyaltyPointsBottomButton({ id = '', pointsearned = 0, status }: Partial<PointItem>) {
  const [isVisible, setVisible] = useState(status === LOYALTY_POINTS_STATUSES.pending);
  const { onClaim } = useLoyaltyPoints();
  const [claim, isClaiming] = useOnePress(async () => {
    const outcome = (await onClaim(id)) ? claimed : failed;
    showMessage({ ...outcome, component: AnimatedSnackbar });
    setVisible(false);
  });

  if (!isVisible) return null;
  return (
    <View style={styles.row}>
      <Button
        xClass={['flexGrow', 'titleCase']}
        title={`Claim ${formatMoney(pointsearned, '')} loyalty points`}
        isLoading={isClaiming}
        onPress={claim}
      />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', paddingHorizontal: 16, paddingVertical: 10 } });
