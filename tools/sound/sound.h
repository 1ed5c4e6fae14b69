#pragma once

#include "orchestra.h"
#include "texts.h"

struct Group;

struct Place {       // where and how a part is heard
  double at, beat;   // seconds
  int up;            // steps of the scale
  double volume;
};

// One take of a sound, finished when it is constructed. Only music has two different sides.
class Sound {
 public:
  Sound(xml_node node, int take, Orchestra& orchestra);
  std::string Report(const std::string& name) const;
  void Check() const;
  void Save(const fs::path& path, fs::file_time_type changed) const;

 private:
  double Own(const char* name, double otherwise) const { return Number(Holder(node, name), name, otherwise); }
  void Refuse(bool wrong, const char* why) const;
  double Begin() const;                         // seconds before the first audible sample
  double Share(double from, double to) const;   // of the energy, in percent
  void AddSound(xml_node sound, Place place);
  void AddPart(xml_node part, const Place& place);
  void AddRoom();
  void Fold();   // what still rings when the loop ends is laid over its beginning
  void Trim(double length);
  int Key(xml_node part, const std::string& name, int up) const;
  double Pitch(xml_node part, const char* which, double otherwise, int up) const;   // a note, or a number of hertz
  std::vector<Note> Read(xml_node part, const Instrument& instrument, int up, double& beats) const;
  Samples Notes(xml_node part, const Place& place) const;
  Samples Glide(xml_node part, const Place& place) const;

  xml_node node;
  Orchestra& orchestra;
  const Group* group;
  bool isMusic;
  size_t loop;   // samples until it begins again, 0 for never
  Sides mix;
};
