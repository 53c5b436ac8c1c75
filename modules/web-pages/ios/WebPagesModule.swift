import ExpoModulesCore
import WebKit

/// Deletes the cookies and data that web pages have stored on the device.
public class WebPagesModule: Module {
  public func definition() -> ModuleDefinition {
    Name("WebPages")

    AsyncFunction("forget") { (promise: Promise) in
      let kinds = WKWebsiteDataStore.allWebsiteDataTypes()
      WKWebsiteDataStore.default().removeData(ofTypes: kinds, modifiedSince: .distantPast) {
        promise.resolve()
      }
    }.runOnQueue(.main)
  }
}
