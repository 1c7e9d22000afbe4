# The road files under content/Segments are made of the descriptions in content/roads.

if(TARGET roadpack)
  file(GLOB descriptions CONFIGURE_DEPENDS content/roads/*.xml)
  file(GLOB samples CONFIGURE_DEPENDS tests/tools/roadpack/*.xml)
  foreach(description ${descriptions})
    get_filename_component(name ${description} NAME_WE)
    set(road ${CMAKE_SOURCE_DIR}/content/Segments/${name}.bytes)
    add_custom_command(OUTPUT ${road} COMMAND roadpack pack ${description} ${road} DEPENDS roadpack ${description})
    list(APPEND roads ${road})
  endforeach()
  add_custom_target(roads ALL DEPENDS ${roads})
  if(TARGET runner)
    add_dependencies(runner roads)
  endif()

  add_test(NAME roads COMMAND roadpack check ${descriptions} ${samples})
  add_test(NAME damaged_roads COMMAND roadpack fuzz 60 1 ${descriptions} ${samples})
endif()
