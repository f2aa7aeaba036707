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

/** The `key` of the selected tab's route. */
const SelectedTabContext = createContext<string | undefined>(undefined);

type LayoutProps = { state: NavigationState; children: ReactNode };

const renderLayout = ({ state: { routes, index: selectedIndex }, children }: LayoutProps) => (
  <SelectedTabContext value={routes[selectedIndex]?.key}>{children}</SelectedTabContext>
);
const renderScreenLayout = ({ children }: { children: ReactNode }) => <TabScreen>{children}</TabScreen>;
const renderTabBar = (props: BottomTabBarProps) => <BottomNavBar {...props} />;

/** The main tabs. A tab's screen mounts when the patient first opens the tab, and stays mounted until the sign-out. */
export function Flow__Tabbed() {
  return (
    <BottomBarSharedValueProvider>
      <BabyBookUser />
      <Tab.Navigator
        layout={renderLayout}
        tabBar={renderTabBar}
        screenOptions={screenOptions}
        screenLayout={renderScreenLayout}
      >
        {tabs.map(({ title, ...tab }) => (
          <Tab.Screen key={tab.name} {...tab} options={{ title }} />
        ))}
      </Tab.Navigator>
    </BottomBarSharedValueProvider>
  );
}

/**
 * On the web, hides the screens of the unselected tabs from the keyboard focus. With `contentVisibility`, a hidden
 * screen keeps its scroll position, and the browser doesn't compute its styles.
 */
function TabScreen({ children }: { children: ReactNode }) {
  const { key } = useRoute();
  const isSelected = useContext(SelectedTabContext) === key;
  const mustHide = !isSelected && Platform.OS === 'web';
  return <View style={[styles.screen, mustHide && styles.hidden]}>{children}</View>;
}

/** Provides the height of the tab bar, which `BottomNavBar` sets. */
function BottomBarSharedValueProvider({ children }: { children: ReactNode }) {
  const [barHeight] = useState(() => new Animated.Value(0));
  return <BottomBarSharedValueContext value={barHeight}>{children}</BottomBarSharedValueContext>;
}

const styles = StyleSheet.create({ screen: { flex: 1 }, hidden: { contentVisibility: 'hidden' } as ViewStyle });
