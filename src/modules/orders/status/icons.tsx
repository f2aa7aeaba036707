import CalendarCheck from '@tabler/icons/outline/calendar-check.svg';
import CircleCheck from '@tabler/icons/outline/circle-check.svg';
import Clock from '@tabler/icons/outline/clock.svg';
import Flask from '@tabler/icons/outline/flask.svg';
import Package from '@tabler/icons/outline/package.svg';
import ProgressCheck from '@tabler/icons/outline/progress-check.svg';
import type { FC, ReactElement } from 'react';
import type { SvgProps } from 'react-native-svg';

import { CrossCircleIcon } from '@/components/icons/CrossCircleIcon';
import { Theme } from '@/components/theme/Theme';

import { statusCodes } from '../constants';
import { PARTNER_TYPES } from '../partners/constants';
import type { OrderRecord } from '../replies';
import { isAt } from './stages';

type Order = Pick<OrderRecord, 'ordertype' | 'status'>;

const { carrotOrange, mountainGreen } = Theme.Colors.brand;
const frame = { width: 36, height: 36, 'aria-hidden': true };

/** With the margin and the pen of the crossed circle. */
const draw = (Drawing: FC<SvgProps>, color: string) => (
  <Drawing {...frame} viewBox="-2.4 -2.4 28.8 28.8" strokeWidth={1.2} color={color} />
);

export const statusIcons = {
  pending: draw(Clock, carrotOrange),
  processing: draw(Package, mountainGreen),
  labConfirmed: draw(Flask, mountainGreen),
  inProgress: draw(ProgressCheck, mountainGreen),
  confirmed: draw(CalendarCheck, mountainGreen),
  completed: draw(CircleCheck, mountainGreen),
  cancelled: <CrossCircleIcon {...frame} />,
};

/** What means the same in the status tables of all kinds of orders. */
function commonIcon(status = 0): ReactElement | undefined {
  if (status < 0) return statusIcons.cancelled;
  if (status === statusCodes.PENDING || status === statusCodes.AWAITING_PAYMENT) return statusIcons.pending;
  return status === statusCodes.FULFILLED ? statusIcons.completed : undefined;
}

export const getOrderStatusIcon__HomeServiceLabs = ({ status }: Order): ReactElement =>
  commonIcon(status) ?? statusIcons.inProgress;

const getOrderStatusIcon__HPExpress = ({ status }: Order): ReactElement =>
  commonIcon(status ?? statusCodes.PENDING) ?? statusIcons.confirmed;

export function getOrderStatusIcon(order: Order): ReactElement {
  const { ordertype, status } = order;
  if (ordertype === 'homeservicelabs') return getOrderStatusIcon__HomeServiceLabs(order);
  if (ordertype === PARTNER_TYPES.hpexpress) return getOrderStatusIcon__HPExpress(order);
  if (isAt(order, 'waiting', 'toPay')) return statusIcons.pending;
  if (isAt(order, 'completed')) return statusIcons.completed;
  const isConfirmed = status === statusCodes.CONFIRMED || status === statusCodes.PROC_FAILED_DELIVERY;
  if (isConfirmed && ordertype === PARTNER_TYPES.diagnostics) return statusIcons.labConfirmed;
  return commonIcon(status) ?? statusIcons.processing;
}
