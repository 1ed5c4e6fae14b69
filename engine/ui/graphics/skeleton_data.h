#pragma once

#include "engine/time/ease.h"
#include "engine/ui/graphics/sprite.h"

ENUM(SkeletonChange, Position, Angle, Scale, Alpha)

// A figure of pictures that hang on each other, and how they move. One file below assets/skeletons/:
//
//   <SkeletonData size="200 260">
//     <parts name="body" sprite="frog-body"/>
//     <parts name="arm" parent="body" sprite="frog-arm" position="40 60" pivot="0.5 1"/>
//     <animations name="wave" length="0.8">
//       <tracks part="arm" change="Angle" keys="0 0; 0.4 110; 0.8 0" ease="InOutSine"/>
//     </animations>
//   </SkeletonData>
//
// Places count from the middle of the figure, y up; it fits into the rectangle of its graphic. Later parts lie over earlier ones. Keys
// are a time and the value, which comes on top of the part's own place: position is added, so is the angle; scale multiplies. Alpha is
// 1 where no animation sets it, and 0 for hidden parts.
struct SkeletonData {
  struct Part {
    std::string name, parent;
    Shared<Sprite> sprite;   // none: a joint
    Vec2 position;           // of the pivot, from the parent's pivot
    Vec2 pivot = {0.5f, 0.5f};
    Vec2 scale = {1, 1};
    float angle = 0;
    bool hidden = false;
    RECORD(Part)
  };
  struct Track {
    std::string part;
    SkeletonChange change = SkeletonChange::Angle;
    List<Vec3> keys;
    Ease ease = Ease::InOutSine;
    RECORD(Track)
  };
  struct Animation {
    std::string name;
    float length = 1;
    List<Track> tracks;
    RECORD(Animation)
  };
  Vec2 size;   // 0: it is drawn as large as its parts are
  List<Part> parts;
  List<Animation> animations;

  int Find(const std::string& part) const;   // -1: there is none
  std::string Check();
  RECORD(SkeletonData)
};
