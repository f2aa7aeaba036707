import { GrowthBook, GrowthBookProvider } from '@growthbook/growthbook-react';
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator, type NativeStackNavigationProp } from '@react-navigation/native-stack';
import axios from 'axios';
import dayjs from 'dayjs';
import { registerRootComponent } from 'expo';
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import Svg, { Circle } from 'react-native-svg';
import { Provider } from 'react-redux';
import { createStore } from 'redux';

const store = createStore(() => ({}));
const flags = new GrowthBook();
const Stack = createNativeStackNavigator();

/**
 * An app that uses the largest packages of the real app once, and does nothing else. `npm run bench` compares the real
 * app with this app.
 */
function EmptyApp() {
  useEffect(() => void axios.get('/settings.js'), []);
  return (
    <Provider store={store}>
      <GrowthBookProvider growthbook={flags}>
        <SafeAreaProvider>
          <NavigationContainer>
            <Stack.Navigator>
              <Stack.Screen name="First" component={FirstScreen} />
              <Stack.Screen name="Second" component={SecondScreen} />
            </Stack.Navigator>
          </NavigationContainer>
        </SafeAreaProvider>
      </GrowthBookProvider>
    </Provider>
  );
}

function FirstScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<{ Second: undefined }>>();
  // The circle and the time are only here to use the packages `react-native-svg` and `dayjs`, like the real app.
  return (
    <View>
      <Svg width={24} height={24}>
        <Circle cx={12} cy={12} r={8} />
      </Svg>
      <Text>{dayjs().format('HH:mm')}</Text>
      <Text>An empty app</Text>
      <Text accessibilityRole="button" onPress={() => navigation.navigate('Second')}>
        Open a screen
      </Text>
    </View>
  );
}

const SecondScreen = () => <Text>An empty screen</Text>;

registerRootComponent(EmptyApp);
