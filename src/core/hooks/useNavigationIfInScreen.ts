import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';

/** Like `useNavigation`, but returns `undefined` for a component that is not inside a screen. */
export const useNavigationIfInScreen = () => useContext(NavigationContext);
