#pragma once

#include <atomic>
#include <exception>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace clay {

// Calls work(0) to work(count - 1) on so many threads. All are tried; what went wrong is thrown together at the end, a line each.
template <class Work>
void InParallel(int threads, size_t count, Work work) {
  std::atomic<size_t> next = 0;
  std::mutex guard;
  std::string errors;
  {
    std::vector<std::jthread> all;
    for (int i = 0; i < threads; i++)
      all.emplace_back([&] {
        for (size_t job; (job = next++) < count;) try {
            work(job);
          } catch (const std::exception& e) {
            const std::lock_guard lock(guard);
            errors += (errors.empty() ? "" : "\n") + std::string(e.what());
          }
      });
  }
  if (!errors.empty()) throw std::runtime_error(errors);
}

}   // namespace clay
