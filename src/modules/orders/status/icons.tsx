/*
 * Chooses the picture that stands for an order's status. `getOrderStatusIcon` branches on the
 * order type first: home visits and HP Express orders use the common icons plus a fallback of
 * their own, while other types are judged by their stage. The elements are created once, when the
 * module loads, and shared by all callers, so they can be compared by identity.
 */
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
import type { OrderRecord } from '../schemas';
import { checkStatusInCancelledGroup, isInStage } from './stages';

type Order = Pick<OrderRecord, 'ordertype' | 'status'>;

const { carrotOrange, mountainGreen } = Theme.Colors.brand;
const iconProps = { width: 36, height: 36, 'aria-hidden': true };

/**
 * The view box adds 2.4 units on each side of a 24-unit drawing. At 36 pixels one unit is 36 /
 * 28.8 = 1.25 pixels, so the drawing takes 30 pixels with a margin of 3, and the stroke is 1.5
 * pixels wide.
 */
const createIcon = (Icon: FC<SvgProps>, color: string) => (
  <Icon {...iconProps} viewBox="-2.4 -2.4 28.8 28.8" strokeWidth={1.2} color={color} />
);

export const statusIcons = {
  clock: createIcon(Clock, carrotOrange),
  package: createIcon(Package, mountainGreen),
  flask: createIcon(Flask, mountainGreen),
  progress: createIcon(ProgressCheck, mountainGreen),
  calendar: createIcon(CalendarCheck, mountainGreen),
  checkmark: createIcon(CircleCheck, mountainGreen),
  cross: <CrossCircleIcon {...iconProps} />,
};

/** Returns the icon for a status code that means the same for all types of orders, and `undefined` for other codes. */
function getCommonStatusIcon(status = 0): ReactElement | undefined {
  if (status < 0) return statusIcons.cross;
  if (status === statusCodes.PENDING || status === statusCodes.AWAITING_PAYMENT) return statusIcons.clock;
  if (status === statusCodes.FULFILLED) return statusIcons.checkmark;
  return undefined;
}

export const getOrderStatusIcon__HomeServiceLabs = ({ status }: Order): ReactElement =>
  getCommonStatusIcon(status) ?? statusIcons.progress;

/**
 * Unlike a home visit, an order without a status counts as pending here and gets the clock instead
 * of the fallback.
 */
const getOrderStatusIcon__HPExpress = ({ status }: Order): ReactElement =>
  getCommonStatusIcon(status ?? statusCodes.PENDING) ?? statusIcons.calendar;

export function getOrderStatusIcon(order: Order): ReactElement {
  const { ordertype, status } = order;
  if (ordertype === 'homeservicelabs') return getOrderStatusIcon__HomeServiceLabs(order);
  if (ordertype === PARTNER_TYPES.hpexpress) return getOrderStatusIcon__HPExpress(order);
  if (checkStatusInCancelledGroup(status)) return statusIcons.cross;
  // The stage may depend on the payment, but that only turns "pricing" into "inProgress". Neither
  // is checked here, so the icon is the same for paid and unpaid orders.
  if (isInStage(order, 'waiting', 'awaitingPayment')) return statusIcons.clock;
  if (isInStage(order, 'completed')) return statusIcons.checkmark;
  const isLabRequest = ordertype === PARTNER_TYPES.diagnostics;
  if (isLabRequest && status === statusCodes.CONFIRMED) return statusIcons.flask;
  // Must stay above the last line: an undelivered order matches no stage check above and would
  // otherwise get the package, as medicine orders do.
  if (isLabRequest && status === statusCodes.PROC_FAILED_DELIVERY) return statusIcons.flask;
  return statusIcons.package;
}
