import ExpoModulesCore
import UIKit

/// Sets the number on the application's icon.
public class AppBadgeModule: Module {
  public func definition() -> ModuleDefinition {
    Name("AppBadge")

    AsyncFunction("set") { (count: Int) in
      UIApplication.shared.applicationIconBadgeNumber = count
    }.runOnQueue(.main)
  }
}
