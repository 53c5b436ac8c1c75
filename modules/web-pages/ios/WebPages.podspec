Pod::Spec.new do |s|
  s.name = 'WebPages'
  s.version = '1.0.0'
  s.summary = "Forgets what web pages have stored"
  s.author = 'quenzo'
  s.homepage = 'https://docs.expo.dev/modules/'
  s.license = 'UNLICENSED'
  s.platforms = { :ios => '16.4' }
  s.source = { git: '' }
  s.static_framework = true
  s.dependency 'ExpoModulesCore'
  s.source_files = '**/*.swift'
end
