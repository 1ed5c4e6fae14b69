/*
 * Keeps a locked queue of work that RunPosted empties. Each entry is taken out under the lock but
 * runs without it, so work may post more work.
 */
#include "engine/time/post.h"

#include <deque>
#include <mutex>

#include "engine/base/guard.h"

namespace {

std::mutex mutex;
std::deque<std::function<void()>> posted;

std::function<void()> Next() {
  const std::lock_guard lock(mutex);
  if (posted.empty()) return nullptr;
  auto work = std::move(posted.front());
  posted.pop_front();
  return work;
}

}   // namespace

void Post(std::function<void()> work) {
  const std::lock_guard lock(mutex);
  posted.push_back(std::move(work));
}

void PostRoutine(std::function<Routine()> work) {
  Post([work = std::move(work)] {
    // The coroutine may use the captures of the function object, so that object is kept for as
    // long as the routine lives.
    auto kept = std::make_shared<std::function<Routine()>>(work);
    StartRoutineOn(nullptr, (*kept)(), kept);
  });
}

void RunPosted() {
  while (const auto work = Next())
    if (!Guard(nullptr, "work posted to the main thread", work)) break;
}

void ForgetPosted() {
  while (Next()) {
  }
}
