import { useState } from 'react';

import { BusyScreen } from '@/components/busy/BusyScreen';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';

import { LOGOUT_STATUS } from '../../constants';
import { AccountLogout } from '../../signOut';
import type { Section } from './constants';
import { EditedSection } from './EditedSection';
import { ProfilePage } from './ProfilePage';
import { useFreshDetails } from './useFreshDetails';

const signOut = () => AccountLogout(LOGOUT_STATUS.user);

/** The account itself: whose it is, how to reach them, and the ways to leave it. */
export function AccountProfile() {
  const known = useFreshDetails();
  const [edited, setEdited] = useState<Section>();
  const [logOut, isLeaving] = useAsyncAction(signOut);

  if (isLeaving) return <BusyScreen>Logging you out...</BusyScreen>;
  if (edited) return <EditedSection section={edited} onClose={() => setEdited(undefined)} />;
  return <ProfilePage {...known} onEdit={setEdited} onLogOut={logOut} />;
}
