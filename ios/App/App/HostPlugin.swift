import Capacitor
import UIKit

/// What no published plugin does for us. src/platform/host.ts is the other end.
@objc(HostPlugin)
public class HostPlugin: CAPPlugin, CAPBridgedPlugin {
    public let identifier = "HostPlugin"
    public let jsName = "Host"
    public let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "quit", returnType: CAPPluginReturnPromise)
    ]

    @objc func quit(_ call: CAPPluginCall) {
        exit(0)
    }
}

class HostViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(HostPlugin())
    }
}
