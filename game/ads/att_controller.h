#pragma once

// Asks for the permission to track, where the system wants that.
class ATTController {
 public:
  static void Init() {}
};
