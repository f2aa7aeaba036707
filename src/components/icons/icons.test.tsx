/*
 * Checks that the badge is absent without unread messages and appears once the store changes.
 */
import { AppFrame } from '@test/openScreen';
import { act, render } from '@testing-library/react';

import { store } from '@/core/store/store';
import { Unread } from '@/modules/messaging/unreadSlice';

import { IconBadge } from './IconBadge';

it('shows the icon’s character of the icon font and the number of unread messages', () => {
  const { container } = render(<IconBadge name="records" badgeData="doctor" />, { wrapper: AppFrame });
  expect(container).toHaveTextContent(/^\u{e902}$/u);
  act(() => void store.dispatch(Unread.updateUnreadCount({ doctor: 120, other: 1 })));
  // The pattern covers the whole text, so the 1 of the channel `other` must not be added or shown.
  expect(container).toHaveTextContent(/^\u{e902}120$/u);
});
