import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { type NavigationState, useRoute } from '@react-navigation/native';
import { createContext, type ReactNode, useContext, useState } from 'react';
import { Animated, Platform, StyleSheet, View, type ViewStyle } from 'react-native';

import { BottomBarSharedValueContext } from '@/components/widgets/BottomBarFiller';
import { TabScreenNames } from '@/core/screenNames';
import { BabyBookUser } from '@/modules/healthRecords/components/BabyBookUser';
import { Language } from '@/texts/Language';

import { BottomNavBar } from './bar/BottomNavBar';

const Tab = createBottomTabNavigator();

const tabs = [
  {
    name: TabScreenNames.Home,
    title: Language.get('txt002'),
    getComponent: () => require('./screens/home/HomeScreen').HomeScreen,
  },
  {
    name: TabScreenNames.Doctors,
    title: Language.get('txt003'),
    getComponent: () => require('./screens/doctors/DoctorsTabNavigator').DoctorsTabNavigator,
  },
  {
    name: TabScreenNames.Services,
    title: Language.get('txt004'),
    getComponent: () => require('./screens/services/ServicesTabNavigator').ServicesTabNavigator,
  },
  {
    name: TabScreenNames.Messages,
    title: Language.get('txt006'),
    getComponent: () => require('./screens/messages/MessagesTabNavigator').MessagesTabNavigator,
  },
  {
    name: TabScreenNames.Profile,
    title: 'Account',
    getComponent: () => require('./screens/account/ProfileTabScreen').ProfileTabScreen,
  },
];

const screenOptions = { headerShown: false, sceneStyle: { backgroundColor: 'white' } };
const ChosenTab = createContext<string | undefined>(undefined);
const layout = ({ state: { routes, index }, children }: { state: NavigationState; children: ReactNode }) => (
  <ChosenTab value={routes[index]?.key}>{children}</ChosenTab>
);
const scene = ({ children }: { children: ReactNode }) => <Scene>{children}</Scene>;
const tabBar = (props: BottomTabBarProps) => <BottomNavBar {...props} />;

/** Where the signed-in app lands. A tab's screen is made when it is first shown, and stays until the sign-out. */
export function Flow__Tabbed() {
  return (
    <BottomBarSharedValueProvider>
      <BabyBookUser />
      <Tab.Navigator layout={layout} tabBar={tabBar} screenOptions={screenOptions} screenLayout={scene}>
        {tabs.map(({ title, ...tab }) => (
          <Tab.Screen key={tab.name} {...tab} options={{ title }} />
        ))}
      </Tab.Navigator>
    </BottomBarSharedValueProvider>
  );
}

/**
 * A browser only lays the other tabs behind this one, where the keyboard would still wander through them. Hidden this
 * way they keep their place, and the browser works out no style of theirs.
 */
function Scene({ children }: { children: ReactNode }) {
  const { key } = useRoute();
  const isChosen = useContext(ChosenTab) === key;
  return <View style={[styles.scene, !isChosen && Platform.OS === 'web' && styles.hidden]}>{children}</View>;
}

function BottomBarSharedValueProvider({ children }: { children: ReactNode }) {
  const [height] = useState(() => new Animated.Value(0));
  return <BottomBarSharedValueContext value={height}>{children}</BottomBarSharedValueContext>;
}

const styles = StyleSheet.create({ scene: { flex: 1 }, hidden: { contentVisibility: 'hidden' } as ViewStyle });
