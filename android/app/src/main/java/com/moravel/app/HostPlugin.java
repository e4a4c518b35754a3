package com.moravel.app;

import android.Manifest;
import android.app.Activity;
import android.content.Intent;
import android.content.pm.PackageInfo;
import android.content.pm.PackageManager;
import android.net.Uri;
import android.os.Build;
import android.provider.Settings;
import androidx.activity.result.ActivityResult;
import androidx.activity.result.ActivityResultLauncher;
import androidx.activity.result.contract.ActivityResultContracts;
import androidx.core.app.NotificationManagerCompat;
import androidx.core.content.FileProvider;
import com.getcapacitor.JSArray;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.ActivityCallback;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;
import java.util.ArrayList;
import java.util.List;
import java.util.Map;
import org.json.JSONException;

/** What no published plugin does for us. src/platform/host.ts is the other end. */
@CapacitorPlugin(name = "Host")
public class HostPlugin extends Plugin {

    private ActivityResultLauncher<String[]> permissionDialog;
    private PluginCall waitingCall;
    private List<String> waitingPermissions;

    @Override
    public void load() {
        permissionDialog = getBridge().registerForActivityResult(
            new ActivityResultContracts.RequestMultiplePermissions(),
            this::onPermissionsAnswered
        );
    }

    private boolean isGranted(String permission) {
        // From Android 11 the storage permission is never granted, and pictures no longer need it.
        if (Manifest.permission.WRITE_EXTERNAL_STORAGE.equals(permission) && Build.VERSION.SDK_INT >= Build.VERSION_CODES.R) {
            return true;
        }
        return getContext().checkSelfPermission(permission) == PackageManager.PERMISSION_GRANTED;
    }

    @PluginMethod
    public void check(PluginCall call) {
        call.resolve(new JSObject().put("result", isGranted(call.getString("permission", "")) ? 0 : -1));
    }

    @PluginMethod
    public synchronized void request(PluginCall call) throws JSONException {
        if (waitingCall != null) {
            call.reject("Another request is open", "BUSY");
            return;
        }
        waitingPermissions = call.getArray("permissions").toList();
        waitingCall = call;

        List<String> missing = new ArrayList<>(waitingPermissions);
        missing.removeIf(this::isGranted);
        // Android 12 ignores a request for the exact location that comes without the rough one.
        if (missing.contains(Manifest.permission.ACCESS_FINE_LOCATION)) {
            missing.add(Manifest.permission.ACCESS_COARSE_LOCATION);
        }
        permissionDialog.launch(missing.toArray(new String[0]));
    }

    private synchronized void onPermissionsAnswered(Map<String, Boolean> answers) {
        if (waitingCall == null) return;
        JSArray granted = new JSArray();
        JSArray deniedPresent = new JSArray();
        JSArray deniedAlways = new JSArray();
        for (String permission : waitingPermissions) {
            if (isGranted(permission)) {
                granted.put(permission);
            } else if (answers.isEmpty() || getActivity().shouldShowRequestPermissionRationale(permission)) {
                deniedPresent.put(permission);
            } else {
                deniedAlways.put(permission);
            }
        }
        waitingCall.resolve(new JSObject().put("granted", granted).put("deniedPresent", deniedPresent).put("deniedAlways", deniedAlways));
        waitingCall = null;
    }

    @PluginMethod
    public void openAppSettings(PluginCall call) {
        Uri app = Uri.fromParts("package", getContext().getPackageName(), null);
        getActivity().startActivity(new Intent(Settings.ACTION_APPLICATION_DETAILS_SETTINGS, app));
        call.resolve();
    }

    @PluginMethod
    public void notificationsEnabled(PluginCall call) {
        call.resolve(new JSObject().put("enabled", NotificationManagerCompat.from(getContext()).areNotificationsEnabled()));
    }

    @PluginMethod
    public void openNotificationSettings(PluginCall call) {
        Intent intent = new Intent(Settings.ACTION_APP_NOTIFICATION_SETTINGS);
        getActivity().startActivity(intent.putExtra(Settings.EXTRA_APP_PACKAGE, getContext().getPackageName()));
        call.resolve();
    }

    @PluginMethod
    @SuppressWarnings("deprecation")
    public void install(PluginCall call) {
        String ownName = getContext().getPackageName();
        File file = new File(Uri.parse(call.getString("uri", "")).getPath());

        // The installer compares signatures only for an update; another app it would simply add.
        PackageInfo offered = getContext().getPackageManager().getPackageArchiveInfo(file.getPath(), 0);
        if (offered == null || !ownName.equals(offered.packageName)) {
            call.reject("不是本应用的安装包", "WRONG_PACKAGE");
            return;
        }

        Intent intent = new Intent(Intent.ACTION_INSTALL_PACKAGE)
            .setData(FileProvider.getUriForFile(getContext(), ownName + ".fileprovider", file))
            .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION)
            .putExtra(Intent.EXTRA_RETURN_RESULT, true);
        startActivityForResult(call, intent, "onInstallerClosed");
    }

    @ActivityCallback
    private void onInstallerClosed(PluginCall call, ActivityResult result) {
        if (call == null) return;
        int code = result.getResultCode();
        if (code == Activity.RESULT_OK) {
            call.resolve();
        } else {
            call.reject(code == Activity.RESULT_CANCELED ? "已取消安装" : "系统拒绝了安装包", String.valueOf(code));
        }
    }

    @PluginMethod
    public void quit(PluginCall call) {
        call.resolve();
        getActivity().finishAndRemoveTask();
    }
}
