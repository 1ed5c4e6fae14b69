#pragma once

#include "engine/scene/component.h"

// Stands in a template for something elsewhere in the scene, which is known only when a copy is made: "/Home/Panel".
class SceneLink : public Object {
 public:
  SceneLink(std::string path, std::string place) : path(std::move(path)), place(std::move(place)) {}
  std::string Path() const override { return path; }
  const std::string path, place;   // place: the file and line it was written at
};

// Copies branches. Several can be copied before their links are resolved and their hooks run: the files of a scene refer to each other.
class Cloner : public CopyContext {
 public:
  Node& Copy(const Node& original, Node& parent);
  void ResolveLinks();
  static void Awake(Node& copy);   // OnCreate and OnEnable, if it is active

 private:
  struct Link {
    const SceneLink* link;
    const DataType* type;
    void* field;
  };

  Node& CopyTree(const Node& from, Node& parent);
  Object* Twin(Object* original, const DataType& type, void* field) const override;

  std::unordered_map<const Object*, Object*> twins;
  std::vector<std::pair<const Component*, Component*>> pairs;
  mutable std::vector<Link> links;
};

// The last step of a path may name a component of the node before it: "/Home/StateHome". None when there is neither.
Ref<Node> FindTarget(const std::string& path, const std::function<Ref<Node>(const std::string&)>& tryFind);
