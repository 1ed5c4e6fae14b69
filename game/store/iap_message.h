/*
 * Holds the fixed texts with which the shop reports buying, restoring and verifying. They are
 * finished wording and not lookup keys, and START_BUY and RESTORING are equal, so the text alone
 * does not tell which of the two is running.
 */
#pragma once

namespace VormelLibs {

struct IAPMessage {
  static constexpr const char* START_BUY = "LOADING";
  static constexpr const char* FAIL_RESTORE = "Fail to restore";
  static constexpr const char* FAIL_PURCHASE = "Purchase Failed";
  static constexpr const char* RESTORING = "LOADING";
  static constexpr const char* RESTORE_SUCCESS = "Restore success";
  static constexpr const char* NOTHING_TO_RESTORE = "Nothing to restore";
  static constexpr const char* SUBSCRIPTION_VERIFING = "Verifying...";
  static constexpr const char* SUBSCRIPTION_VERIFY_FAIL = "Fail to verify";
  static constexpr const char* SUBSCRIPTION_VERIFY_SUCCESS = "Success to verify";
  static constexpr const char* SUBSCRIPTION_NOTHING_TO_VERIFY = "Nothing to verify";
  static constexpr const char* NOT_SUPPORTED_PLATFORM = "Not supported platform";
};

}   // namespace VormelLibs
