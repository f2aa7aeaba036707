import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator, type NativeStackNavigationProp } from '@react-navigation/native-stack';
import { registerRootComponent } from 'expo';
import { Text, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { createStore } from 'redux';

const store = createStore(() => ({}));
const Stack = createNativeStackNavigator();

/** What any app on these packages costs: the measure for the real one. */
function EmptyApp() {
  return (
    <Provider store={store}>
      <SafeAreaProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="First" component={First} />
            <Stack.Screen name="Second" component={Second} />
          </Stack.Navigator>
        </NavigationContainer>
      </SafeAreaProvider>
    </Provider>
  );
}

function First() {
  const navigation = useNavigation<NativeStackNavigationProp<{ Second: undefined }>>();
  return (
    <View>
      <Text>An empty app</Text>
      <Text accessibilityRole="button" onPress={() => navigation.navigate('Second')}>
        Open a screen
      </Text>
    </View>
  );
}

const Second = () => <Text>An empty screen</Text>;

registerRootComponent(EmptyApp);
