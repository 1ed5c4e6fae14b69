/*
 * Plays the animations of a skeleton and draws its parts. The front of the queue is what plays;
 * Advance moves its time on and passes to the next entry, and PoseNow works out from it how the
 * parts stand. At a change the pose of that moment is kept in `before`, and PoseNow blends from
 * there for as long as the new entry's mix. The queue points into the skeleton's data, so it has
 * to be emptied when the data is replaced, as SetData does through Initialise.
 */
#include "engine/ui/graphics/skeleton_graphic.h"

#include "engine/render/gpu/painter.h"
#include "engine/time/time.h"

DESCRIBE(SkeletonData::Part, FIELDS(name, parent, sprite, position, pivot, scale, angle, hidden))
DESCRIBE(SkeletonData::Track, FIELDS(part, change, keys, ease))
DESCRIBE(SkeletonData::Animation, FIELDS(name, length, tracks))
DESCRIBE(SkeletonData, FIELDS(size, parts, animations) CHECK(Check))
DESCRIBE(SkeletonGraphic, FIELDS(data, startAnimation, startLoops, mirrored, mix) OPERATIONS(Clear, Initialise))

namespace {

// Keys hold a time and one or two numbers.
Vec2 ValueAt(const SkeletonData::Track& track, float time) {
  const std::vector<Vec3>& keys = track.keys.All();
  // With the keys 0 0, 0.4 110 and 0.8 0, a time of 0.2 lies halfway between the first two and
  // gives 55 with InOutSine. Outside the keys the nearest end value holds. The list must not be
  // empty; PoseNow skips such tracks.
  const auto next = std::find_if(keys.begin(), keys.end(), [&](Vec3 key) { return key.x > time; });
  const auto value = [](Vec3 key) { return Vec2{key.y, key.z}; };
  if (next == keys.begin()) return value(*next);
  if (next == keys.end()) return value(keys.back());
  const Vec3 from = *std::prev(next);
  return Lerp(value(from), value(*next), ApplyEase(track.ease, (time - from.x) / (next->x - from.x)));
}

}   // namespace

int SkeletonData::Find(const std::string& part) const {
  return parts.FindIndex([&](const Part& p) { return p.name == part; });
}

std::string SkeletonData::Check() {
  // Draw builds a part's matrix on its parent's in one pass over the list, so the parent has to
  // come first. That also rules out rings and parts that hang on themselves.
  for (int i = 0; i < parts.Count(); i++)
    if (const std::string& parent = parts[i].parent; !parent.empty() && (Find(parent) < 0 || Find(parent) >= i))
      return "the part '" + parts[i].name + "' hangs on '" + parent + "', which must stand before it";
  for (const Animation& animation : animations)
    for (const Track& track : animation.tracks)
      if (Find(track.part) < 0) return "'" + animation.name + "' moves '" + track.part + "', but there is no such part";
  return "";
}

void SkeletonGraphic::OnCreate() { Initialise(); }

void SkeletonGraphic::SetData(Shared<SkeletonData> next) {
  data = std::move(next);
  Initialise();
}

void SkeletonGraphic::Clear() {
  queue.clear();
  before.clear();
}

void SkeletonGraphic::Initialise() {
  Clear();
  if (data && !startAnimation.empty()) SetAnimation(startAnimation, startLoops);
}

const SkeletonData::Animation* SkeletonGraphic::Find(const std::string& name) const {
  if (data)
    for (const SkeletonData::Animation& animation : data->animations.All())
      if (animation.name == name) return &animation;
  return nullptr;
}

std::string SkeletonGraphic::CurrentAnimation() const { return queue.empty() ? "" : queue.front().animation->name; }

void SkeletonGraphic::SetAnimation(const std::string& name, bool loop, std::function<void()> onComplete) {
  const SkeletonData::Animation* const found = Find(name);
  if (!found) return Log::Error(Path() + ": the skeleton has no animation '" + name + "'");
  // Taken before the queue is cleared, and with a blend still under way included, so that a change
  // in the middle of one doesn't jump.
  before = PoseNow();
  queue.clear();
  queue.push_back({found, loop, 0, mix, std::move(onComplete)});
  sinceChange = 0;
}

void SkeletonGraphic::AddAnimation(const std::string& name, bool loop, float delay, std::function<void()> onComplete, std::optional<float> ownMix) {
  if (queue.empty()) return SetAnimation(name, loop, std::move(onComplete));
  const SkeletonData::Animation* const found = Find(name);
  if (!found) return Log::Error(Path() + ": the skeleton has no animation '" + name + "'");
  queue.push_back({found, loop, delay, ownMix.value_or(mix), std::move(onComplete)});
}

void SkeletonGraphic::OnUpdate() { Advance(Time::Delta()); }

void SkeletonGraphic::Advance(float seconds) {
  sinceChange += seconds;
  if (queue.empty()) return;
  Playing& now = queue.front();
  const float length = std::max(now.animation->length, 0.001f), last = now.time;
  now.time += seconds;
  // True in the step that crosses the end: at a length of 0.8, going from 0.75 to 0.85 does. One
  // that doesn't loop ends once, since afterwards `last` is no longer below the length.
  const bool ends = std::floor(now.time / length) > std::floor(last / length) && (now.loop || last < length);
  // A copy, as the entry may be erased below before this is called.
  const std::function<void()> told = ends ? now.onComplete : nullptr;
  if (queue.size() > 1) {
    const float delay = queue[1].delay;
    // A delay counts from the start of the animation now playing. Without one, a loop finishes its
    // round first, and one that doesn't loop plays to its end.
    if (delay > 0 ? now.time >= delay : now.loop ? ends : now.time >= length) {
      before = PoseNow();
      queue.erase(queue.begin());
      sinceChange = 0;
    }
  }
  if (told) Guard(this, "the end of an animation", told);   // may start another one
}

std::vector<SkeletonGraphic::Pose> SkeletonGraphic::PoseNow() const {
  if (!data) return {};
  const std::vector<SkeletonData::Part>& parts = data->parts.All();
  std::vector<Pose> pose(parts.size());
  for (size_t i = 0; i < parts.size(); i++) pose[i].alpha = parts[i].hidden ? 0 : 1;
  if (!queue.empty()) {
    const Playing& now = queue.front();
    const float length = std::max(now.animation->length, 0.001f), time = now.loop ? std::fmod(now.time, length) : std::min(now.time, length);
    for (const SkeletonData::Track& track : now.animation->tracks.All()) {
      const int part = data->Find(track.part);
      if (part < 0 || track.keys.Empty()) continue;
      Pose& p = pose[static_cast<size_t>(part)];
      const Vec2 value = ValueAt(track, time);
      switch (track.change) {
        case SkeletonChange::Position: p.position = value; break;
        case SkeletonChange::Angle: p.angle = value.x; break;
        case SkeletonChange::Scale: p.scale = value; break;
        case SkeletonChange::Alpha: p.alpha = value.x; break;
      }
    }
  }
  const float flows = queue.empty() ? 0 : queue.front().mix;
  // `before` is empty after Clear, which means no blend. A mix of 0 fails the test too, so nothing
  // is divided by 0. At 0.05 seconds into a mix of 0.2 the pose is a quarter of the way to the new
  // one.
  if (before.size() == pose.size() && sinceChange < flows)
    for (size_t i = 0; i < pose.size(); i++) {
      const float t = sinceChange / flows;
      pose[i] = {Lerp(before[i].position, pose[i].position, t), Lerp(before[i].scale, pose[i].scale, t), Lerp(before[i].angle, pose[i].angle, t),
                 Lerp(before[i].alpha, pose[i].alpha, t)};
    }
  return pose;
}

void SkeletonGraphic::Draw(gpu::Painter& painter, const gpu::Paint& paint) const {
  if (!data) return;
  const std::vector<SkeletonData::Part>& parts = data->parts.All();
  const std::vector<Pose> pose = PoseNow();
  const Rect in = GetNode()->Rect();
  const float scale = data->size == Vec2() ? 1 : std::min(in.width / data->size.x, in.height / data->size.y);
  const Mat4 place = painter.Matrix(), root = place * Mat4::Place(in.Centre(), {}, {mirrored ? -scale : scale, scale, scale});
  std::vector<Mat4> places(parts.size());
  for (size_t i = 0; i < parts.size(); i++) {   // parents come first
    const SkeletonData::Part& part = parts[i];
    const int parent = part.parent.empty() ? -1 : data->Find(part.parent);
    places[i] = (parent >= 0 ? places[static_cast<size_t>(parent)] : root) *
                Mat4::Place(part.position + pose[i].position, Quat::Euler({0, 0, part.angle + pose[i].angle}), Vec3(part.scale * pose[i].scale, 1));
    // The matrix is set by now, so what hangs on a joint or an invisible part still finds its
    // place.
    if (!part.sprite || pose[i].alpha <= 0) continue;
    gpu::Paint own = paint;
    own.colour.a *= pose[i].alpha;
    // The pivot lies at the origin of the part: a sprite of 40 by 80 with the pivot 0.5 1 starts
    // at -20, -80 and so hangs down from it.
    const Vec2 size = part.sprite->Size(), low = -(size * part.pivot);
    painter.SetMatrix(places[i]);
    painter.Image(part.sprite->Picture(), {low.x, low.y, size.x, size.y}, own);
  }
  painter.SetMatrix(place);
}
