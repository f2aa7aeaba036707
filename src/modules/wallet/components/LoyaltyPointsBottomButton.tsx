import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { formatMoney } from '@/core/money';
import { showMessage } from '@/core/snackbar/showMessage';

import { LOYALTY_POINTS_STATUSES } from '../constants';
import { useLoyaltyPoints } from '../loyalty/useLoyaltyPoints';
import type { PointItem } from '../schemas';
import { AnimatedSnackbar, SnackBarTypes } from './AnimatedSnackbar';

const successMessage = { type: SnackBarTypes.success, message: 'Points successfully claimed.' };
const errorMessage = { type: SnackBarTypes.error, message: 'Failed to claim points.' };

/** Claims the points of one purchase. The button disappears after the first attempt, even if the claim fails. */
export function LoyaltyPointsBottomButton({ id = '', pointsearned = 0, status }: Partial<PointItem>) {
  const [isButtonVisible, setIsButtonVisible] = useState(status === LOYALTY_POINTS_STATUSES.pending);
  const { onClaim } = useLoyaltyPoints();
  const [claimPoints, isClaiming] = useAsyncAction(async () => {
    const response = await onClaim(id);
    const message = response ? successMessage : errorMessage;
    showMessage({ ...message, component: AnimatedSnackbar });
    setIsButtonVisible(false);
  });

  if (!isButtonVisible) return null;
  return (
    <View style={styles.row}>
      <Button
        xClass={['flexGrow', 'titleCase']}
        title={`Claim ${formatMoney(pointsearned, '')} loyalty points`}
        isLoading={isClaiming}
        onPress={claimPoints}
      />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', paddingHorizontal: 16, paddingVertical: 10 } });
