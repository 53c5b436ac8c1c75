export { createNativeStackNavigator as createSceneNavigator } from '@react-navigation/native-stack';
