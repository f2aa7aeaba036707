import { useState } from 'react';

import { BusyScreen } from '@/components/busy/BusyScreen';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';

import { LOGOUT_STATUS } from '../../constants';
import { AccountLogout } from '../../signOut';
import type { ProfileSection } from './constants';
import { EditProfileSection } from './EditProfileSection';
import { ProfilePage } from './ProfilePage';
import { useAccountDetails } from './useAccountDetails';

const signOut = () => AccountLogout(LOGOUT_STATUS.user);

/** Shows the account's details. The patient can change them, sign out and delete the account. */
export function AccountProfile() {
  const detailsQuery = useAccountDetails();
  const [editedSection, setEditedSection] = useState<ProfileSection>();
  const [handleLogOut, isSigningOut] = useAsyncAction(signOut);

  if (isSigningOut) return <BusyScreen>Logging you out...</BusyScreen>;
  if (editedSection) {
    return <EditProfileSection section={editedSection} onClose={() => setEditedSection(undefined)} />;
  }
  return <ProfilePage {...detailsQuery} onEdit={setEditedSection} onLogOut={handleLogOut} />;
}
