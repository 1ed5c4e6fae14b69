#pragma once

#include "engine/scene/component.h"

// The id of an object's template in the database.
class ObjectIdentity : public Component {
  COMPONENT(ObjectIdentity, Component)

 public:
  std::string id;
};

// All object templates, numbered pack by pack. Its asset only says what to collect; play itself asks ObjectLoader.
class ObjectDataBase {
 public:
  static const std::vector<std::string> packNames;

  static Shared<ObjectDataBase> I();   // or none

  Ref<Node> GetTemplate(const std::string& id) const;   // or none
  bool IsWeeklyChallengeTemplate(const Ref<Node>& original) const;
  void UpdateTemplates(const std::string& packName);

  const std::vector<Ref<Node>>& Objects() const { return objects; }
  const std::vector<std::string>& ObjectIds() const { return objectIds; }

  RECORD(ObjectDataBase)

 private:
  void Update();   // what its switches ask for
  void NumberTemplates();

  inline static Static<Shared<ObjectDataBase>> instance;

  bool loadObjects = false, updateData = false, findObject = false;
  std::vector<Ref<ObjectIdentity>> specialObjectIdentities, objectIdentities;
  std::vector<Ref<Node>> objects;
  std::vector<std::string> objectIds;
  std::string objectIdx;
};
