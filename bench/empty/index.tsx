import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { registerRootComponent } from 'expo';
import { Image } from 'expo-image';
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { thunk } from 'redux-thunk';

/** The smallest application with a router, a store, a storage and pictures, for comparison. */
const Stack = createNativeStackNavigator();
const store = createStore(() => ({}), applyMiddleware(thunk));

function Scene() {
  useEffect(() => {
    AsyncStorage.getItem('token');
  }, []);
  return (
    <View>
      <Text>Nothing here</Text>
      <Image source="data:," />
    </View>
  );
}

function App() {
  return (
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="scene" component={Scene} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>
  );
}

registerRootComponent(App);
