-- One row: whether the hospital asks a fifth more for services at present
CREATE TABLE tbAdditionalMarkUp (
    AddMarkUp varchar(1) NOT NULL
);
