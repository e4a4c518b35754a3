package com.moravel.app.wxapi;

import ee.forgr.plugin.capacitor_wechat.WechatResponseActivity;

/** The chat app reports the end of a share to the activity of exactly this name. */
public class WXEntryActivity extends WechatResponseActivity {}
